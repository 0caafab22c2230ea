import { getChatDialogInfo } from '@contract/endpoints'
import { atLogout } from '@/core/account'
import { wait } from '@/core/wait'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { UserOnlineModel } from './peerModels'

const ONLINE = 1
/** Milliseconds between two requests. Without a pause, each message of a person who looks offline would cause one. */
const PAUSE = 3000

const wanted = new Set<number>()
let isAsking = false
atLogout(() => wanted.clear())

async function ask(): Promise<void> {
  const to_user_ids = [...wanted].join()
  wanted.clear()
  const list = await getChatDialogInfo({ to_user_ids })
  UserOnlineModel.parseInfo(list.map(({ id, online }) => [id, online]))
  // The message tab also shows names, pictures and badges. The server does not signal when they change.
  for (const info of list) {
    ChatDialogInfoModel.seen(info)
    ChatDialogInfoModel.change(info.id, { member_flg: info.member_flg })
  }
}

async function askInTurn(): Promise<void> {
  while (wanted.size > 0) {
    await ask().catch(() => {})
    await wait(PAUSE)
  }
  isAsking = false
}

/** Asks the server whom to show as online. The sender of a new message may want to look offline to this user. */
export const Presence = {
  /**
   * Asks whether these people are online now, since the server does not signal when they go offline. If `renew` is
   * called several times at the same moment, it sends one request.
   */
  renew(userIds: number[]): void {
    for (const id of userIds) wanted.add(id)
    if (isAsking || wanted.size === 0) return
    isAsking = true
    queueMicrotask(() => void askInTurn())
  },

  /** Updates the online status of people who have written or come online, unless they are already shown as online. */
  heardFrom: (userIds: number[]): void =>
    Presence.renew(userIds.filter((id) => UserOnlineModel.get(id) !== ONLINE)),
}
