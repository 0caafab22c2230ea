import { Global } from '@/core/global'
import type { PageProps } from '@/navigation/routeTable'
import { Feed, postList } from '@/services/feed/posts'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { observer } from '@/ui/observer'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import { PostRows } from './PostRows'

const OF_USER = 5

const postsOf = (to_user_id: number) =>
  postList('last_id', ({ last_id }) =>
    Net.dynamicList({ page: 1, type: OF_USER, last_id, topic_id: 0, to_user_id }),
  )

/** The posts of one person. The user's own list also has posts that are under review or were refused. */
export default observer(function SocialUserList({ args: userId, close }: PageProps<number>) {
  const { posts } = useScreen(() => new Feed(postsOf(userId)))
  const title = userId === Global.profile.id ? '我的动态' : 'TA的动态'
  return (
    <>
      <AppBar title={title} onBack={() => close()} />
      <PullToRefresh onRefresh={posts.refresh}>
        <PostRows list={posts} from="collection" empty="最近一个月没有发布动态哦～" />
      </PullToRefresh>
    </>
  )
})
