import { PostKind } from '@contract/codes'
import { reaction } from 'mobx'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { fixAutoLines } from '@/core/text'
import { chatDayDistance, chatDayDistanceSimple } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { CommentBar } from '@/services/feed/commentBar'
import { sentComments } from '@/services/feed/commentDrafts'
import { DynamicNotifyStatModel, NotifyState } from '@/services/feed/dynamicNotifyStatModel'
import { Posts, SocialInfoData } from '@/services/feed/posts'
import type { FeedNotice } from '@/services/im/convert'
import { Notices } from '@/services/messages/notices'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { ListEnd } from '@/ui/PagedRows'
import { useIsOnTop } from '@/ui/shell/useLayer'
import { useReadWhileShown } from '@/ui/shell/useReadWhileShown'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import { leaveOnTap } from './leaveOnTap'
import { isAnswer, noticeLine, timeAbove, timeOf } from './noticeLine'
import { SocialCommentComp } from './SocialCommentComp'
import styles from './SocialNotice.module.css'
import { Writer } from './Writer'

const latest = () => Notices.dynamicNotifyList.latest

class SocialNoticeState {
  readonly bar = new CommentBar({ postId: 0, isReply: true })
  #ends: (() => void)[] = []

  start(): void {
    const { dynamicNotifyList: notices } = Notices
    void notices.refresh()
    // Comments may have been answered or deleted elsewhere, so their states are fetched, once for each (`asked`).
    const asked = new Set<number>()
    this.#ends = [
      reaction(
        () => notices.list.map(({ id }) => id).filter((id) => !asked.has(id)),
        (ids) => {
          for (const id of ids) asked.add(id)
          DynamicNotifyStatModel.need(ids)
        },
        { fireImmediately: true },
      ),
      sentComments.on('answer', ({ commentId }) => this.bar.drop(commentId)),
    ]
  }

  dispose(): void {
    for (const end of this.#ends) end()
  }
}

interface NoticeProps {
  notice: FeedNotice
  /** The notice above this one. */
  newer?: FeedNotice
  bar: CommentBar
}

const Notice = observer(function Notice({ notice, newer, bar }: NoticeProps) {
  const { user, content, resource, resource_type, dynamic_id } = notice
  const isGone = Posts.isRemoved(dynamic_id ?? 0)
  const state = isGone ? NotifyState.REMOVED : DynamicNotifyStatModel.getInfo(notice.id)
  const { prefix, text, suffix } = noticeLine(notice, state, Global.profile.id)
  const above = timeAbove(notice, newer)
  const time = timeOf(notice)
  const isOpen = !isAnswer(notice) && state === NotifyState.OPEN
  const isOnTop = useIsOnTop()
  const [openPost, isOpening] = useRunning(async () => {
    if (!dynamic_id) return
    const post = await SocialInfoData.of(dynamic_id).get().catch(tellFailure)
    if (post && isOnTop()) void Navigator.push('SOCIAL_INFO', post)
  })
  return (
    <article className={styles.notice}>
      {above && <time className={styles.time}>{chatDayDistance(above)}</time>}
      <div className={styles.row}>
        <div className={styles.about}>
          <Writer
            user={user}
            time={time && chatDayDistanceSimple(time)}
            onTap={() => void Navigator.push('PERSONAL_PAGE', Number(user.id))}
          />
          <button type="button" className={styles.text} disabled={!isOpen} onClick={() => bar.choose(notice)}>
            <b>{prefix}</b>
            {fixAutoLines(text)}
            {suffix && (
              <>
                <i>{'   '}</i>
                <span className={cx(isOpen && styles.open, suffix === '已回复' && styles.done)}>
                  {suffix}
                </span>
              </>
            )}
          </button>
          {isAnswer(notice) && (
            <p className={styles.answered}>
              <i>|</i>
              <b>@TA: </b>
              {content}
            </p>
          )}
        </div>
        {resource && (
          <button
            type="button"
            className={styles.post}
            aria-label="查看动态"
            aria-busy={isOpening}
            onClick={() => openPost()}
          >
            <KivImg url={resource} width={56} height={56} radius={10} />
            {resource_type === PostKind.VIDEO && <Icon name="play_circle" size={20} />}
          </button>
        )}
      </div>
    </article>
  )
})

/** Comments of others on the user's posts, and answers to the user's own comments. */
export default observer(function SocialNotice({ close }: PageProps) {
  const { bar } = useScreen(() => new SocialNoticeState())
  useReadWhileShown(SystemConfig.getDynamicAccount, latest)
  const { dynamicNotifyList } = Notices
  const notices = dynamicNotifyList.list.toReversed()
  return (
    <>
      <AppBar title="动态通知" onBack={() => close()} />
      <div className={styles.page} onClick={leaveOnTap(bar)}>
        <PageBody>
          {notices.map((notice, index) => (
            <Notice key={notice.msg_id} notice={notice} newer={notices[index - 1]} bar={bar} />
          ))}
          {dynamicNotifyList.isLoaded && notices.length === 0 && <NullDataView />}
          <ListEnd list={dynamicNotifyList} />
        </PageBody>
      </div>
      {notices.length > 0 && <SocialCommentComp bar={bar} />}
    </>
  )
})
