import { type Infer, int, record, str } from '@contract/codec'
import type { DynamicCommentListItem } from '@contract/records/feed'
import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { KeptRecords } from '@/core/keptRecords'
import { TransportFailure } from '@/core/net/failures'
import { afterOtherWindow } from '@/core/otherWindow'
import { formatDateTime } from '@/core/time'
import { Emitter } from '@/platform/emitter'
import { Net } from '../net'
import { surely } from '../surely'
import { recount } from './comments'
import { DynamicNotifyStatModel, NotifyState } from './dynamicNotifyStatModel'

const COMMENT = 1
const ANSWER = 2

/** Where a text belongs: to a post, or to one comment on the post. */
export interface Target {
  postId: number
  /** 0 for a comment on the post itself. */
  commentId: number
}

/** Reports each comment and answer that the server has accepted, so that open pages can show it. */
export const sentComments = new Emitter<{
  comment: { postId: number; comment: DynamicCommentListItem }
  answer: { commentId: number; answer: Pick<DynamicCommentListItem, 'reply_content' | 'reply_time'> }
}>()

const kept = new KeptRecords('comment', str)
const shown = observable(new Map<string, string>())
atLogout(() => shown.clear())
afterOtherWindow(() => shown.clear())

const Doubt = record({
  content: str,
  /** The id of the newest comment that the page had loaded before this one was sent. */
  newest: int,
})

/**
 * By post, a comment that was sent but not confirmed, perhaps because the window was closed. The server may have it.
 */
const inDoubt = new KeptRecords('comment_in_doubt', Doubt)

/** The posts and comments to which a text is being sent, each with the account of the sender (`nameOf`). */
const sending = observable(new Set<string>())

const keyOf = ({ postId, commentId }: Target) => `${postId}_${commentId}`
const nameOf = (target: Target) => `${Global.profile.id}_${keyOf(target)}`

/** What the user has written and not sent, by post and comment. It outlives the page and the window. */
export const CommentDrafts = {
  get(target: Target): string {
    const key = keyOf(target)
    return shown.get(key) ?? kept.get(key) ?? ''
  },

  set(target: Target, text: string): void {
    const key = keyOf(target)
    shown.set(key, text)
    if (text === '') kept.delete(key)
    else kept.set(key, text)
  },

  isSending: (target: Target): boolean => sending.has(nameOf(target)),

  /** Sends the text. `newest` is the id of the newest comment that the page has loaded, 0 for none. */
  async send(target: Target, newest: number): Promise<void> {
    const text = CommentDrafts.get(target)
    const name = nameOf(target)
    sending.add(name)
    try {
      if (target.commentId === 0) await comment(target.postId, { content: text, newest })
      else await answer(target, text)
      // If the user has changed the text meanwhile, it stays.
      if (CommentDrafts.get(target) === text) CommentDrafts.set(target, '')
    } finally {
      sending.delete(name)
    }
  },
}

/**
 * Writes a comment. If an earlier attempt with the same text was not confirmed, first looks whether the server has that
 * comment, so that it does not appear twice.
 */
async function comment(postId: number, doubt: Infer<typeof Doubt>): Promise<void> {
  const earlier = inDoubt.get(String(postId))
  const found = earlier?.content === doubt.content ? await written(postId, earlier) : undefined
  const comment = found ?? (await write(postId, doubt))
  inDoubt.delete(String(postId))
  recount(postId, 1)
  sentComments.emit('comment', { postId, comment })
}

async function write(id: number, doubt: Infer<typeof Doubt>): Promise<DynamicCommentListItem> {
  inDoubt.set(String(id), doubt)
  try {
    return await Net.dynamicComment({ id, category: COMMENT, content: doubt.content, reply_id: 0 })
  } catch (error) {
    const found = error instanceof TransportFailure ? await written(id, doubt) : undefined
    if (found) return found
    inDoubt.delete(String(id))
    throw error
  }
}

async function written(
  id: number,
  { content, newest }: Infer<typeof Doubt>,
): Promise<DynamicCommentListItem | undefined> {
  const { list } = await Net.dynamicCommentList({ id, type: 0, last_id: 0 })
  const isOwn = (item: DynamicCommentListItem) => item.user_id === Global.profile.id && item.id > newest
  return list.find((item) => isOwn(item) && item.content === content)
}

async function answer({ postId: id, commentId }: Target, content: string): Promise<void> {
  await surely(
    () => Net.dynamicComment({ id, category: ANSWER, content, reply_id: commentId }),
    async () => {
      await DynamicNotifyStatModel.fetch([commentId])
      return DynamicNotifyStatModel.getInfo(commentId) === NotifyState.ANSWERED
    },
  )
  DynamicNotifyStatModel.update(commentId, NotifyState.ANSWERED)
  const answer = { reply_content: content, reply_time: formatDateTime(new Date()) }
  sentComments.emit('answer', { commentId, answer })
}
