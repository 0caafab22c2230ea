import { formatReal } from '@/core/text'
import { parseTime } from '@/core/time'
import type { ChatMessage } from '@/services/im/convert'

/** What a message cost or earned, or the reason why it did neither. A reason has no icon. */
interface Money {
  text: string
  icon?: string
}

type Paid = Pick<ChatMessage, 'coin' | 'reason' | 'chat_card_flg' | 'accost_card_flg'>
type Earned = Pick<ChatMessage, 'score' | 'reason' | 'chat_card_flg' | 'accost_card_flg' | 'get_expire_time'>

const SET = 1

/** Icon of the card that was used instead of coins; null if there was none. */
function cardOf({ chat_card_flg, accost_card_flg }: Paid | Earned): string | null {
  if (accost_card_flg === SET) return 'accost_card'
  return chat_card_flg === SET ? 'chat_card' : null
}

export function costOf(message: Paid): Money | null {
  const { coin, reason } = message
  const card = cardOf(message)
  if (!coin && reason) return { text: reason }
  if (card) return { text: '-1张', icon: card }
  return coin ? { text: `-${coin}`, icon: 'coin' } : null
}

/** The reward for answering a message. After `get_expire_time` it can no longer be earned, and is not shown. */
export function incomeOf(message: Earned, now = Date.now()): Money | null {
  const { score, reason, get_expire_time } = message
  if (score === 0) return reason ? { text: reason } : null
  const end = parseTime(get_expire_time)?.getTime()
  if (end === undefined || now > end) return null
  return { text: `+${formatReal(score)}积分`, icon: cardOf(message) ?? 'score' }
}
