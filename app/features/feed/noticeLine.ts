import type { DynamicCommentListItem } from '@contract/records/feed'
import { parseTime } from '@/core/time'
import { NotifyState } from '@/services/feed/dynamicNotifyStatModel'

const TOGETHER = 300_000

interface NoticeLine {
  /** To whom it is said. */
  prefix: string
  text: string
  /** What has become of it, or what can be done. */
  suffix: '' | '回复TA' | '已回复' | '已删除'
}

export const isAnswer = ({ reply_time }: DynamicCommentListItem): boolean => Boolean(reply_time)

export const timeOf = (notice: DynamicCommentListItem): Date | null =>
  parseTime(isAnswer(notice) ? notice.reply_time : notice.create_time)

/** What a notice says to this user, as its comment stands. */
export function noticeLine(notice: DynamicCommentListItem, state: number, me: number | null): NoticeLine {
  const text = (isAnswer(notice) ? notice.reply_content : notice.content) ?? ''
  if (state === NotifyState.REMOVED) return { prefix: '', text, suffix: '已删除' }
  if (notice.user_id === me) return { prefix: '回复我: ', text, suffix: '' }
  const suffix = state === NotifyState.OPEN ? '回复TA' : state === NotifyState.ANSWERED ? '已回复' : ''
  return { prefix: '@我: ', text, suffix }
}

/** The time above a notice, unless the newer one above it is only minutes away. */
export function timeAbove(notice: DynamicCommentListItem, newer?: DynamicCommentListItem): Date | null {
  const time = timeOf(notice)
  const next = newer && timeOf(newer)
  return time && next && next.getTime() - time.getTime() <= TOGETHER ? null : time
}
