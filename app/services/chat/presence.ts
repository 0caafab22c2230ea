import { getChatDialogInfo } from '@contract/endpoints'
import { atLogout } from '@/core/account'
import { wait } from '@/core/wait'
import { UserOnlineModel } from './peerModels'

const ONLINE = 1
/** Between two questions: somebody who is hidden may write line after line, and stays grey. */
const PAUSE = 3000

const wanted = new Set<number>()
let isAsking = false
atLogout(() => wanted.clear())

async function ask(): Promise<void> {
  const to_user_ids = [...wanted].join()
  wanted.clear()
  const list = await getChatDialogInfo({ to_user_ids })
  UserOnlineModel.parseInfo(list.map(({ id, online }) => [id, online]))
}

async function askInTurn(): Promise<void> {
  while (wanted.size > 0) {
    await ask().catch(() => {})
    await wait(PAUSE)
  }
  isAsking = false
}

/** Whether people are online, as the server tells this user: somebody who writes may be hidden from him. */
export const Presence = {
  /** Asks how they stand now, since nothing tells of those who leave. All that is asked at one moment is one request. */
  renew(userIds: number[]): void {
    for (const id of userIds) wanted.add(id)
    if (isAsking || wanted.size === 0) return
    isAsking = true
    queueMicrotask(() => void askInTurn())
  },

  /** They have written, or are said to have come. */
  heardFrom: (userIds: number[]): void =>
    Presence.renew(userIds.filter((id) => UserOnlineModel.get(id) !== ONLINE)),
}
