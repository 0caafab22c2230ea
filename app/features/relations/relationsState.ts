import type { UserSimpleListItem } from '@contract/records/discovery'
import { UserAccostRecordModel, UserIntimacyModel } from '@/services/chat/peerModels'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { Net } from '@/services/net'
import { relationChanges } from '@/services/relations/relations'
import { peopleList } from './peopleList'

const noteGreetings = (people: UserSimpleListItem[]) =>
  UserAccostRecordModel.parseInfo(people.map(({ id, chat_up }) => [id, chat_up ?? 0]))

const noteIntimacy = (people: UserSimpleListItem[]) =>
  UserIntimacyModel.parseInfo(
    people.map(({ id, exp }) => [id, Number(exp)] as const).filter(([, value]) => Number.isFinite(value)),
  )

/**
 * People whom the user follows, fans, friends (who are both), and people with intimacy. The lists are updated when the
 * user follows or blocks a person.
 */
export class RelationsState {
  readonly follows = peopleList(Net.followList, noteGreetings)
  readonly friends = peopleList(Net.mutualFollowList, noteGreetings)
  readonly fans = peopleList(Net.followMineList, noteGreetings)
  readonly intimates = peopleList(Net.intimacyList, noteIntimacy)
  #ends: (() => void)[] = []

  start(): void {
    UserStatusManager.refreshStatisticInfo() // the counters on the page beneath must match the lists
    this.#ends = [
      relationChanges.on('followed', ({ userId, isFollowed }) => {
        this.fans.change(userId, { follow: isFollowed ? 1 : 0 })
        for (const list of [this.follows, this.friends]) {
          if (!isFollowed) list.remove(userId)
          else if (list.isLoaded) void list.refresh()
        }
      }),
      relationChanges.on('blocked', ({ userId, isBlack }) => {
        const lists = [this.follows, this.friends, this.fans, this.intimates]
        if (isBlack) for (const list of lists) list.remove(userId)
      }),
    ]
  }

  dispose(): void {
    for (const end of this.#ends) end()
  }
}
