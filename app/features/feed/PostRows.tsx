import type { PostList } from '@/services/feed/posts'
import { PagedRows } from '@/ui/PagedRows'
import styles from './PostRows.module.css'
import { SocialListItem } from './SocialListItem'

interface Props {
  list: PostList
  from: 'list' | 'collection'
  empty?: string
}

const Skeleton = () => (
  <div className={styles.skeleton} role="status" aria-label="加载中">
    {Array.from({ length: 3 }, (_, index) => (
      <div key={index} className={styles.ghost}>
        <i />
        <div>
          <i />
          <i />
          <i />
        </div>
      </div>
    ))}
  </div>
)

/** The posts of a list, one below the other. */
export const PostRows = ({ list, from, empty }: Props) => (
  <div className={styles.rows}>
    <PagedRows
      list={list}
      first={<Skeleton />}
      screenful={3}
      empty={empty}
      render={(post) => <SocialListItem post={post} from={from} />}
    />
  </div>
)
