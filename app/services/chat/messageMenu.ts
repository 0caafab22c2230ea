import { MessageKind, SENT } from '@contract/codes'
import { atLogout } from '@/core/account'
import type { ChatMsgMenuEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { parseTime } from '@/core/time'
import { Toast } from '@/navigation/toast'
import { copy } from '../copy'
import type { ChatMessage } from '../im/convert'
import { TIM } from '../im/tim'
import { Net } from '../net'

const REVOKABLE = 120_000

interface Window {
  start: number
  count: number
}

/** Limits how many messages to one peer a user can revoke within some time. */
export class RevokeLimit {
  readonly #windows = new Map<number, Window>()

  /** Whether one more message may be revoked. If so, it is counted, even if revoking it then fails. */
  take(peer: number, { interval, most }: { interval: number; most: number }, now = Date.now()): boolean {
    const window = this.#windows.get(peer)
    if (!window || Math.trunc((now - window.start) / 1000) > interval) {
      this.#windows.set(peer, { start: now, count: 1 })
      return true
    }
    if (window.count >= most) return false
    window.count++
    return true
  }

  clear(): void {
    this.#windows.clear()
  }
}

const revokeLimit = new RevokeLimit()

atLogout(() => revokeLimit.clear())

function checkCanRevoke(peer: number): boolean {
  const { message_roll_back_interval: interval, message_roll_back_num: most } = SystemConfig
  const isAllowed = revokeLimit.take(peer, { interval, most })
  if (!isAllowed) Toast.show(`${interval}秒内最多撤回${most}次消息哦`, 'center')
  return isAllowed
}

function isRevokable({ isSelf, status, create_time }: ChatMessage, now: number): boolean {
  const time = parseTime(create_time)?.getTime()
  const isPermitted = SystemConfig.can_rollback_msg && !Global.isBlackStatus
  return isPermitted && isSelf === true && status === SENT && time !== undefined && now - time < REVOKABLE
}

/** What a long press on a message offers. */
export function menuActions(message: ChatMessage, now = Date.now()): ChatMsgMenuEnum[] {
  const actions: ChatMsgMenuEnum[] = []
  if (message.message_type === MessageKind.TEXT) actions.push('COPY')
  if (isRevokable(message, now)) actions.push('REVOKE')
  return actions
}

export const copyMessage = ({ content }: ChatMessage): Promise<void> => copy(content, 'center')

/** Revokes a message of the user: first in the message service, then on the server. */
export async function revokeMessage({ recv_user_id, msg_id, id }: ChatMessage): Promise<void> {
  if (!checkCanRevoke(recv_user_id) || !(await TIM.revokeMsg(msg_id))) return
  if (id !== null) await Net.revokeMsg({ to_user_id: recv_user_id, id }).catch(() => {})
}
