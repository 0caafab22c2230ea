import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserScoreRecordItem } from '@contract/records/earnings'

const exchangeStates: Record<number, { text: string; isDone?: boolean; hasReason?: boolean }> = {
  1: { text: '审核中' },
  2: { text: '审核拒绝', hasReason: true },
  3: { text: '兑换中' },
  4: { text: '兑换完成', isDone: true },
  5: { text: '兑换失败', hasReason: true },
  6: { text: '失败已退回', hasReason: true },
}

/** The text for the state of an exchange, and whether the time of its end or a reason is shown with it. */
export const exchangeState = (status: number) => exchangeStates[status] ?? { text: '未知状态' }

interface ScoreState {
  text: string
  tone: 'waiting' | 'good' | 'bad'
}

const scoreStates: Record<number, ScoreState> = {
  [REVIEWING]: { text: '审核中', tone: 'waiting' },
  [PASSED]: { text: '已通过', tone: 'good' },
  [REFUSED]: { text: '不通过', tone: 'bad' },
  4: { text: '兑换成功', tone: 'good' },
}

/** The state of an entry in the record of points. Undefined for entries under review without an expected end. */
export const scoreState = ({ status, send_time }: Pick<UserScoreRecordItem, 'status' | 'send_time'>) =>
  status === REVIEWING && send_time === null ? undefined : scoreStates[status]
