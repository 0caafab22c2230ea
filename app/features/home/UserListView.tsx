import type { ReactNode } from 'react'
import type { ListedUser, UserList } from '@/services/home/userList'
import { cx } from '@/ui/cx'
import { observer } from '@/ui/observer'
import { PagedRows } from '@/ui/PagedRows'
import { infoLine } from './infoLine'
import { UserCard } from './UserCard'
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

/** Roughly the height of a card, in px of the screen. */
const CARD = 200

/** The cards of one list. */
export const UserListView = observer(function UserListView({
  list,
  line = infoLine,
  action,
}: {
  list: UserList
  /** Gives the text under the name. */
  line?: (user: ListedUser) => string
  /** Gives the greeting button. Missing on the page of visitors. */
  action?: (user: ListedUser) => ReactNode
}) {
  return (
    <div className={cx(styles.list, list.isChanging && list.people.isLoaded && styles.changing)}>
      <PagedRows
        list={list.people}
        first={<Skeleton />}
        screenful={Math.round(innerHeight / CARD)}
        render={(user) => <UserCard user={user} line={line(user)} action={action?.(user)} />}
      />
    </div>
  )
})
