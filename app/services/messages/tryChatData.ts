import type { TryChatSignal } from '@contract/records/signals'
import { Global } from '@/core/global'
import { Held } from '@/core/held'
import { Net } from '../net'
import { UserOnlineModel } from '../chat/peerModels'

const ENDED = 2

/** Fetched once, and then kept up to date by signals. */
const people = new Held(async () => {
  const { list } = await Net.tryChat()
  UserOnlineModel.parseInfo(list.map(({ id, online }) => [id, online]))
  return list
})

/** The people with whom the user may chat for free for a while. */
export const TryChatData = {
  people,

  remove(userId: number): void {
    if (people.value?.some(({ id }) => id === userId))
      people.change((list) => list.filter(({ id }) => id !== userId))
  },

  /** Updates the list when a free chat has begun or ended. Only the chats that the user has started are listed. */
  recvSignal({ type, item, activity_id, to_user_id }: TryChatSignal): void {
    const isOwn = activity_id === Global.profile.id
    const peer = isOwn ? to_user_id : activity_id
    if (type === ENDED) return TryChatData.remove(peer)
    if (!isOwn || !item) return
    UserOnlineModel.set(peer, item.online)
    people.change((list) => [...list.filter(({ id }) => id !== peer), item])
  },
}
