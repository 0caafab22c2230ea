import type { ReactNode } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { NotifyUnreadModel } from '@/services/messages/notifyUnreadModel'
import type { PostList } from '@/services/feed/posts'
import { Conversations } from '@/services/im/conversations'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { Icon } from '@/ui/Icon'
import { NoPermissionView } from '@/ui/NoPermissionView'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { RockAni } from '@/ui/RockAni'
import { SwipedTabs } from '@/ui/SwipedTabs'
import { TabTitles } from '@/ui/TabTitles'
import { useScreen } from '@/ui/useScreen'
import { PostRows } from './PostRows'
import styles from './SocialPage.module.css'
import { SocialPageState } from './socialPageState'
import { SocialTopItem } from './SocialTopItem'

const release = () => void Navigator.push('SOCIAL_RELEASE')

/** The bell that opens the notices. It swings while there are unread ones. */
const SocialTopBarRight = observer(function SocialTopBarRight() {
  const isRinging = (Conversations.dynamicConversation?.unread_count ?? 0) > 0
  const open = () => {
    NotifyUnreadModel.reset('dynamic_num')
    void Navigator.push('SOCIAL_NOTICE')
  }
  const bell = <Icon name="bell" size={22} />
  return (
    <button
      type="button"
      className={styles.bell}
      aria-label={isRinging ? '动态通知，有新消息' : '动态通知'}
      onClick={open}
    >
      {isRinging ? <RockAni>{bell}</RockAni> : bell}
      {isRinging && <i />}
    </button>
  )
})

/** Reminds the user of the coins for a new post, while the task to publish a post is open. */
const SocialTaskComponent = observer(() =>
  PersonalTaskData.getTaskStatus() && !SystemConfig.isAuditMode ? (
    <button type="button" className={styles.bubble} onClick={release}>
      送金豆
    </button>
  ) : null,
)

const SocialListView = ({ list, children }: { list: PostList; children?: ReactNode }) => (
  <PullToRefresh onRefresh={list.refresh}>
    {children}
    <PostRows list={list} from="list" />
    <div className={styles.end} />
  </PullToRefresh>
)

/** The tab with people's posts, called the square. */
export default observer(function SocialPage() {
  const { index, titles, show, followed, recommended, near, access } = useScreen(() => new SocialPageState())
  const tabs = [
    <SocialListView key="followed" list={followed.posts} />,
    <SocialListView key="recommended" list={recommended.posts}>
      <SocialTopItem />
    </SocialListView>,
    access.isClosed ? (
      <NoPermissionView key="near" onOpen={access.open} />
    ) : (
      <SocialListView key="near" list={near.posts} />
    ),
  ]
  return (
    <div className={styles.page}>
      <header className={styles.top}>
        <TabTitles titles={titles} index={index} onTap={show} left />
        <SocialTopBarRight />
      </header>
      <SwipedTabs index={index} onIndex={show}>
        {tabs.slice(0, titles.length)}
      </SwipedTabs>
      <SocialTaskComponent />
      <button type="button" className={styles.release} aria-label="发布动态" onClick={release}>
        <img src={picture('social/release')} alt="" />
      </button>
    </div>
  )
})
