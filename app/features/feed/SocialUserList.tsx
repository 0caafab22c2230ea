import { Global } from '@/core/global'
import type { PageProps } from '@/navigation/routeTable'
import { Feed, postList, postsOf } from '@/services/feed/posts'
import { AppBar } from '@/ui/AppBar'
import { observer } from '@/ui/observer'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import { PostRows } from './PostRows'

/** The posts of one person. */
export default observer(function SocialUserList({ args: userId, close }: PageProps<number>) {
  const { posts } = useScreen(() => new Feed(postList('last_id', ({ last_id }) => postsOf(userId, last_id))))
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
