import { observer } from 'mobx-react-lite'
import { cx } from '@/ui/cx'
import { PagedRows } from '@/ui/PagedListView'
import { UserCard } from './UserCard'
import type { UserList } from './userList'
import styles from './UserListView.module.css'

const Skeleton = () => (
  <div className={styles.skeleton} aria-label="加载中">
    {Array.from({ length: 5 }, (_, index) => (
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

/** The cards of one list. */
export const UserListView = observer(function UserListView({
  list,
  isTourist,
}: {
  list: UserList
  isTourist?: boolean
}) {
  return (
    <div className={cx(styles.list, list.isChanging && list.people.isLoaded && styles.changing)}>
      <PagedRows
        list={list.people}
        first={<Skeleton />}
        render={(user) => <UserCard user={user} isTourist={isTourist} />}
      />
    </div>
  )
})
