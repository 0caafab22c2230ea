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
  /** 0 on the page of notices, which shows comments on several posts. */
  postId: number
  /** The user can only answer comments here, not write new ones. */
  isReply: boolean
  /** Returns the id of the newest comment that the page has loaded, 0 for none. */
  newest?: () => number
  /** A new comment could not be sent. */
  onFailure?: (error: unknown) => void
}

/** The bar at the foot of a page, in which the user writes comments and answers. `CommentDrafts` keeps the texts. */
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

  /** Whether the text is being sent, perhaps by a page that has closed since. */
  get isSending(): boolean {
    return CommentDrafts.isSending(this.current)
  }

  write(text: string): void {
    CommentDrafts.set(this.current, text)
  }

  showEmoji(isOpen: boolean): void {
    this.isEmojiOpen = isOpen
  }

  /**
   * Chooses the comment that the next text answers. A text that was written while no comment was chosen becomes the
   * answer, unless an answer to this comment has been begun already.
   */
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

  /** Deselects the comment. An unfinished answer is kept, and appears when the comment is chosen again. */
  leave(): void {
    this.current = this.#post
    this.isEmojiOpen = false
  }

  /** Deselects this comment, which was deleted or answered. */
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
      // For another answer, the user first chooses a comment again.
      if (this.current === target) this.leave()
      Toast.show(this.#options.isReply ? '回复成功' : '评论成功', 'bottom')
    } catch (error) {
      tellFailure(error)
      if (target.commentId === 0) this.#options.onFailure?.(error)
      // Fetches the state of the comment, which may have been deleted, or answered in another window.
      else DynamicNotifyStatModel.need([target.commentId])
    }
  }
}
