import { type Infer, int, record, str } from '@contract/codec'
import type { DynamicCommentListItem } from '@contract/records/feed'
import { makeAutoObservable, observable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { KeptRecords } from '@/core/keptRecords'
import { TransportFailure } from '@/core/net/failures'
import { afterOtherWindow } from '@/core/otherWindow'
import { formatDateTime } from '@/core/time'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'
import { DynamicItemStatModel } from './dynamicItemStatModel'
import { DynamicNotifyStatModel, NotifyState } from './dynamicNotifyStatModel'
import { SocialInfoData } from './posts'

const COMMENT = 1
const ANSWER = 2

export type Answer = Pick<DynamicCommentListItem, 'reply_content' | 'reply_time'>

/** What is written to: a post, or one comment on it. */
interface ReplyParams {
  postId: number
  /** 0 for a comment on the post itself. */
  commentId: number
  hint: string
}

interface Options {
  /** 0 where each chosen comment brings its own. */
  postId: number
  /** Comments are answered here, not written. */
  isReply: boolean
  /** The newest comment that the page has got, 0 for none. */
  newest?: () => number
  onComment?: (comment: DynamicCommentListItem) => void
  onAnswer?: (id: number, answer: Answer) => void
  /** A comment was not taken. */
  onFailure?: (error: unknown) => void
}

/** What the user has written and not sent, by post and comment. It outlives the page and the window. */
const kept = new KeptRecords('comment', str)
const shown = observable(new Map<string, string>())
atLogout(() => shown.clear())
afterOtherWindow(() => shown.clear())

const drafts = {
  get: (key: string): string => shown.get(key) ?? kept.get(key) ?? '',

  set(key: string, text: string): void {
    shown.set(key, text)
    if (text === '') kept.delete(key)
    else kept.set(key, text)
  },
}

const Doubt = record({
  content: str,
  /** The newest comment that the page had got by then. */
  newest: int,
})

/** By post, the comment of which the server has not said whether it was taken, maybe since the window was closed. */
const inDoubt = new KeptRecords('comment_in_doubt', Doubt)

const keyOf = ({ postId, commentId }: ReplyParams) => `${postId}_${commentId}`

/** The bar at the foot of a page that comments and answers are written in. */
export class CommentBar {
  isSending = false
  isEmojiOpen = false
  private current: ReplyParams
  readonly #options: Options
  readonly #post: ReplyParams

  constructor(options: Options) {
    this.#options = options
    const { postId, isReply } = options
    this.#post = { postId, commentId: 0, hint: isReply ? '回复评论' : '发布评论' }
    this.current = this.#post
    makeAutoObservable<this, 'current'>(this, { current: observableRef }, { autoBind: true })
  }

  get hint(): string {
    return this.current.hint
  }

  /** The comment that is being answered, 0 for none. */
  get chosen(): number {
    return this.current.commentId
  }

  get text(): string {
    return drafts.get(keyOf(this.current))
  }

  write(text: string): void {
    drafts.set(keyOf(this.current), text)
  }

  showEmoji(isOpen: boolean): void {
    this.isEmojiOpen = isOpen
  }

  /** The next text answers this comment. What was written before anything was chosen is meant for it. */
  choose({ id, user, dynamic_id }: DynamicCommentListItem): void {
    const chosen = {
      postId: dynamic_id || this.#options.postId,
      commentId: id,
      hint: `回复 ${String(user.nickname ?? '')}`,
    }
    const isUnaddressed = this.current === this.#post && this.text !== '' && !drafts.get(keyOf(chosen))
    if (isUnaddressed) {
      drafts.set(keyOf(chosen), this.text)
      this.write('')
    }
    this.current = chosen
  }

  /** The user turns to something else: his answer waits with its comment. */
  leave(): void {
    this.current = this.#post
    this.isEmojiOpen = false
  }

  /** A comment that is gone takes no answer. */
  drop(commentId: number): void {
    if (this.current.commentId === commentId) this.leave()
  }

  async send(): Promise<void> {
    const { text } = this
    const target = this.current
    if (this.isSending) return
    if (!text.trim()) return Toast.show('不能发送空内容噢', 'top')
    if (this.#options.isReply && target.commentId === 0) return Toast.show('还没选择要回复的TA哦~', 'top')
    this.isSending = true
    try {
      if (target.commentId === 0) await this.#comment(target, text)
      else await this.#answer(target, text)
      // What he has written meanwhile stays.
      if (drafts.get(keyOf(target)) === text) drafts.set(keyOf(target), '')
      // It was about this comment: the next one is chosen anew.
      if (this.current === target) this.leave()
      Toast.show(this.#options.isReply ? '回复成功' : '评论成功', 'bottom')
    } catch (error) {
      tellFailure(error)
      if (target.commentId === 0) this.#options.onFailure?.(error)
      // It may be gone, or answered in another window.
      else DynamicNotifyStatModel.need([target.commentId])
    } finally {
      this.isSending = false
    }
  }

  /** What is in doubt from an earlier try is looked for before it is written again. */
  async #comment({ postId }: ReplyParams, content: string): Promise<void> {
    const earlier = inDoubt.get(String(postId))
    const found = earlier?.content === content ? await this.#written(postId, earlier) : undefined
    const comment = found ?? (await this.#write(postId, content))
    inDoubt.delete(String(postId))
    // The number of comments may include the one that was found: the server knows.
    if (found)
      SocialInfoData.of(postId)
        .ask()
        .catch(() => {})
    else DynamicItemStatModel.changeComment(postId)
    this.#options.onComment?.(comment)
  }

  async #write(id: number, content: string): Promise<DynamicCommentListItem> {
    const doubt = { content, newest: this.#options.newest?.() ?? 0 }
    inDoubt.set(String(id), doubt)
    try {
      return await Net.dynamicComment({ id, category: COMMENT, content, reply_id: 0 })
    } catch (error) {
      const found = error instanceof TransportFailure ? await this.#written(id, doubt) : undefined
      if (found) return found
      inDoubt.delete(String(id))
      throw error
    }
  }

  async #written(
    id: number,
    { content, newest }: Infer<typeof Doubt>,
  ): Promise<DynamicCommentListItem | undefined> {
    const { list } = await Net.dynamicCommentList({ id, type: 0, last_id: 0 })
    const isOwn = (item: DynamicCommentListItem) => item.user_id === Global.profile.id && item.id > newest
    return list.find((item) => isOwn(item) && item.content === content)
  }

  async #answer({ postId: id, commentId }: ReplyParams, content: string): Promise<void> {
    await surely(
      () => Net.dynamicComment({ id, category: ANSWER, content, reply_id: commentId }),
      async () => {
        await DynamicNotifyStatModel.fetch([commentId])
        return DynamicNotifyStatModel.getInfo(commentId) === NotifyState.ANSWERED
      },
    )
    DynamicNotifyStatModel.update(commentId, NotifyState.ANSWERED)
    this.#options.onAnswer?.(commentId, { reply_content: content, reply_time: formatDateTime(new Date()) })
  }
}
