import type { DynamicCommentListItem } from '@contract/records/feed'
import { makeAutoObservable, observableRef } from 'mobx'
import { Toast } from '@/navigation/toast'
import { tellFailure } from '../tellFailure'
import { CommentDrafts, type Target } from './commentDrafts'
import { DynamicNotifyStatModel } from './dynamicNotifyStatModel'

interface ReplyParams extends Target {
  hint: string
}

interface Options {
  /** 0 where each chosen comment brings its own. */
  postId: number
  /** Comments are answered here, not written. */
  isReply: boolean
  /** The newest comment that the page has got, 0 for none. */
  newest?: () => number
  /** A comment was not taken. */
  onFailure?: (error: unknown) => void
}

/** The bar at the foot of a page that comments and answers are written in. What is written belongs to `CommentDrafts`. */
export class CommentBar {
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
    return CommentDrafts.get(this.current)
  }

  /** Its text is on its way, maybe since an earlier page. */
  get isSending(): boolean {
    return CommentDrafts.isSending(this.current)
  }

  write(text: string): void {
    CommentDrafts.set(this.current, text)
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
    const isUnaddressed = this.current === this.#post && this.text !== '' && !CommentDrafts.get(chosen)
    if (isUnaddressed) {
      CommentDrafts.set(chosen, this.text)
      this.write('')
    }
    this.current = chosen
  }

  /** The user turns to something else: his answer waits with its comment. */
  leave(): void {
    this.current = this.#post
    this.isEmojiOpen = false
  }

  /** A comment that is gone, or has its answer, takes none. */
  drop(commentId: number): void {
    if (this.current.commentId === commentId) this.leave()
  }

  async send(): Promise<void> {
    const target = this.current
    if (this.isSending) return
    if (!this.text.trim()) return Toast.show('不能发送空内容噢', 'top')
    if (this.#options.isReply && target.commentId === 0) return Toast.show('还没选择要回复的TA哦~', 'top')
    try {
      await CommentDrafts.send(target, this.#options.newest?.() ?? 0)
      // It was about this comment: the next one is chosen anew.
      if (this.current === target) this.leave()
      Toast.show(this.#options.isReply ? '回复成功' : '评论成功', 'bottom')
    } catch (error) {
      tellFailure(error)
      if (target.commentId === 0) this.#options.onFailure?.(error)
      // It may be gone, or answered in another window.
      else DynamicNotifyStatModel.need([target.commentId])
    }
  }
}
