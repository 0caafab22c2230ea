import type { DynamicItemRsp } from '@contract/records/feed'
import type { MouseEvent } from 'react'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { DynamicItemStatModel } from '@/services/feed/dynamicItemStatModel'
import { Posts } from '@/services/feed/posts'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { useRunning } from '@/ui/useRunning'
import styles from './PostCounts.module.css'

/** `targetKind` for reporting a post. */
const POST = 2

function openMore(post: DynamicItemRsp): void {
  const mayReport = async () => {
    if (Posts.isMine(post)) Toast.show('不要举报自己哈~', 'bottom')
    return !Posts.isMine(post)
  }
  void Popup.bottomPopup([
    {
      title: '举报',
      confirm: mayReport,
      callback: () => void Navigator.push('REPORT', { targetId: post.id, targetKind: POST }),
    },
    { title: '取消' },
  ])
}

/** The row under a post: the likes, the number of comments, and a menu. */
export const PostCounts = observer(function PostCounts({ post }: { post: DynamicItemRsp }) {
  const { praiseNum, commentNum, isPraise } = DynamicItemStatModel.get(post.id)
  const [praise] = useRunning(() => Posts.praise(post))
  const tap = (act: () => unknown) => (event: MouseEvent) => {
    event.stopPropagation()
    act()
  }
  return (
    <div className={styles.row}>
      <button
        type="button"
        className={cx(isPraise && styles.praised)}
        aria-label={`${praiseNum} 点赞`}
        aria-pressed={isPraise}
        onClick={tap(praise)}
      >
        <Icon name={isPraise ? 'praised' : 'praise'} size={20} />
        {praiseNum}
      </button>
      <span className={styles.comments} aria-label="评论数">
        <Icon name="comment" size={20} />
        {commentNum}
      </span>
      <button type="button" className={styles.more} aria-label="更多" onClick={tap(() => openMore(post))}>
        <Icon name="more_vertical" size={18} />
      </button>
    </div>
  )
})
