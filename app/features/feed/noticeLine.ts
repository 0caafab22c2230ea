import type { DynamicCommentListItem } from '@contract/records/feed'
import { parseTime } from '@/core/time'
import { NotifyState } from '@/services/feed/dynamicNotifyStatModel'

/** Notices that are at most five minutes apart share a time. */
const TOGETHER = 300_000

interface NoticeLine {
  /** The words before the text, such as "回复我: " before an answer to the user. */
  prefix: string
  text: string
  /** The state of the comment, or the offer to answer it. */
  suffix: '' | '回复TA' | '已回复' | '已删除'
}

export const isAnswer = ({ reply_time }: DynamicCommentListItem): boolean => Boolean(reply_time)

export const timeOf = (notice: DynamicCommentListItem): Date | null =>
  parseTime(isAnswer(notice) ? notice.reply_time : notice.create_time)

/** The line of a notice. `state` is the `NotifyState` of its comment, `me` the id of the user. */
export function noticeLine(notice: DynamicCommentListItem, state: number, me: number | null): NoticeLine {
  const text = (isAnswer(notice) ? notice.reply_content : notice.content) ?? ''
  if (state === NotifyState.REMOVED) return { prefix: '', text, suffix: '已删除' }
  if (notice.user_id === me) return { prefix: '回复我: ', text, suffix: '' }
  const suffix = state === NotifyState.OPEN ? '回复TA' : state === NotifyState.ANSWERED ? '已回复' : ''
  return { prefix: '@我: ', text, suffix }
}

/** The time to show above a notice. Null if it shares the time of the newer notice above it. */
export function timeAbove(notice: DynamicCommentListItem, newer?: DynamicCommentListItem): Date | null {
  const time = timeOf(notice)
  const next = newer && timeOf(newer)
  return time && next && next.getTime() - time.getTime() <= TOGETHER ? null : time
}
