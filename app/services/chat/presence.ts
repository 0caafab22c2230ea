import { getChatDialogInfo } from '@contract/endpoints'
import { UserOnlineModel } from './peerModels'

const ONLINE = 1

const wanted = new Set<number>()

async function ask(): Promise<void> {
  const to_user_ids = [...wanted].join()
  wanted.clear()
  const list = await getChatDialogInfo({ to_user_ids })
  UserOnlineModel.parseInfo(list.map(({ id, online }) => [id, online]))
}

/** Whether people are online, as the server tells this user: somebody who writes may be hidden from him. */
export const Presence = {
  /** Asks how they stand now, since nothing tells of those who leave. All that is asked at one moment is one request. */
  renew(userIds: number[]): void {
    if (userIds.length > 0 && wanted.size === 0) queueMicrotask(() => void ask().catch(() => {}))
    for (const id of userIds) wanted.add(id)
  },

  /** They have written, or are said to have come. */
  heardFrom: (userIds: number[]): void =>
    Presence.renew(userIds.filter((id) => UserOnlineModel.get(id) !== ONLINE)),
}
