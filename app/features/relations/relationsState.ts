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

/** Whom the user follows, who follows him, and who does both. A change in one list shows in the others. */
export class RelationsState {
  readonly follows = peopleList(Net.followList, noteGreetings)
  readonly friends = peopleList(Net.mutualFollowList, noteGreetings)
  readonly fans = peopleList(Net.followMineList, noteGreetings)
  readonly intimates = peopleList(Net.intimacyList, noteIntimacy)
  #ends: (() => void)[] = []

  start(): void {
    UserStatusManager.refreshStatisticInfo() // what the lists show goes with the counters that led here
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
