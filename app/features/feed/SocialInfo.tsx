import { OFFICIAL } from '@contract/codes'
import type { DynamicCommentListItem, DynamicItemRsp } from '@contract/records/feed'
import { makeAutoObservable, reaction, when } from 'mobx'
import { Global } from '@/core/global'
import { fixAutoLines } from '@/core/text'
import { parseTime } from '@/core/time'
import { chatDayDistanceSimple } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { CommentBar } from '@/services/feed/commentBar'
import { sentComments } from '@/services/feed/commentDrafts'
import { type CommentList, commentList, removeComment } from '@/services/feed/comments'
import { Posts } from '@/services/feed/posts'
import { Notices } from '@/services/messages/notices'
import { UserModel } from '@/services/mine/userModel'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { observer } from '@/ui/observer'
import { PagedRows } from '@/ui/PagedRows'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import { DeleteButton } from './DeleteButton'
import { leaveOnTap } from './leaveOnTap'
import { SocialCommentComp } from './SocialCommentComp'
import styles from './SocialInfo.module.css'
import { SocialListItem } from './SocialListItem'
import { Writer } from './Writer'

/** One post with its comments. The publisher of the post can only answer them, not write new ones. */
class SocialInfoState {
  readonly comments: CommentList
  readonly bar: CommentBar
  readonly isPublisher: boolean
  #ends: (() => void)[] = []

  constructor(
    readonly post: DynamicItemRsp,
    private readonly close: () => void,
  ) {
    const comments = commentList(post)
    this.comments = comments
    this.isPublisher = Posts.isMine(post)
    this.bar = new CommentBar({
      postId: post.id,
      isReply: this.isPublisher,
      newest: () => comments.items[0]?.id ?? 0,
      onFailure: (error) => Posts.forgetIfGone(post, error),
    })
    makeAutoObservable<this, 'close'>(
      this,
      { post: false, close: false, comments: false, bar: false },
      { autoBind: true },
    )
  }

  start(): void {
    void this.comments.refresh()
    this.#ends = [
      when(() => Posts.isRemoved(this.post.id), this.close),
      // After a notice about this post, the whole list is renewed: several comments may have come together.
      reaction(
        () => this.#notice,
        () => void this.comments.renew(),
      ),
      sentComments.on('comment', ({ postId, comment }) => {
        if (postId === this.post.id) this.comments.prepend(comment)
      }),
      sentComments.on('answer', ({ commentId, answer }) => {
        this.comments.change(commentId, answer)
        this.bar.drop(commentId)
      }),
    ]
  }

  dispose(): void {
    for (const end of this.#ends) end()
  }

  /** The id of the newest notice about this post. */
  get #notice(): string | undefined {
    return Notices.dynamicNotifyList.list.findLast(({ dynamic_id }) => dynamic_id === this.post.id)?.msg_id
  }

  /** Lets the publisher answer a comment, unless it already has an answer. */
  choose(comment: DynamicCommentListItem): void {
    if (!this.isPublisher) return
    if (comment.reply_content) Toast.show('您已经回复过该评论啦~', 'bottom')
    else this.bar.choose(comment)
  }

  mayRemove({ user_id }: DynamicCommentListItem): boolean {
    return this.isPublisher || user_id === Global.profile.id || UserModel.userInfo?.group_flg === OFFICIAL
  }

  async remove({ id, user_id }: DynamicCommentListItem): Promise<void> {
    const isConcerned = this.isPublisher || user_id === Global.profile.id
    const question = isConcerned ? '确认删除该评论吗?' : '确认以管理员身份删除该评论吗?'
    if (!(await Popup.showCommonConfirmPopup('', question))) return
    try {
      await removeComment(this.post.id, this.comments, id)
      this.bar.drop(id)
    } catch (error) {
      tellFailure(error)
    }
  }
}

const Comment = ({ comment, state }: { comment: DynamicCommentListItem; state: SocialInfoState }) => {
  const { content, create_time, reply_content, user, user_id } = comment
  const time = parseTime(create_time)
  return (
    <article className={styles.comment}>
      <div className={styles.head}>
        <Writer
          user={user}
          time={time && chatDayDistanceSimple(time)}
          onTap={() => void Navigator.push('PERSONAL_PAGE', user_id)}
        />
        {state.mayRemove(comment) && <DeleteButton onTap={() => state.remove(comment)} />}
      </div>
      <button
        type="button"
        className={styles.content}
        disabled={!state.isPublisher}
        onClick={() => state.choose(comment)}
      >
        {fixAutoLines(content)}
      </button>
      {reply_content && (
        <p className={styles.reply}>
          <i>|</i>
          <b>{state.post.user_nickname}</b> 回复: {reply_content}
        </p>
      )}
    </article>
  )
}

export default observer(function SocialInfo({ args: post, close }: PageProps<DynamicItemRsp>) {
  const state = useScreen(() => new SocialInfoState(post, () => close()))
  const { comments, bar, isPublisher } = state
  return (
    <>
      <AppBar title="动态详情" onBack={() => close()} />
      <div className={styles.body} onClick={leaveOnTap(bar)}>
        <PullToRefresh onRefresh={comments.refresh}>
          <SocialListItem post={post} from="detail" />
          <h2 className={styles.title}>
            全部评论<small>(非发布方只能看到自己的评论哦)</small>
          </h2>
          <PagedRows list={comments} render={(comment) => <Comment comment={comment} state={state} />} />
        </PullToRefresh>
      </div>
      {/* The publisher can only answer comments, and needs no field while there are none. */}
      {(!isPublisher || comments.items.length > 0) && <SocialCommentComp bar={bar} />}
    </>
  )
})
