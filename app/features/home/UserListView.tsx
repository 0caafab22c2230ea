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

/** A card takes about so much of the screen, in px, when what stands above and below the list is counted in. */
const CARD = 200

/** The cards of one list. */
export const UserListView = observer(function UserListView({
  list,
  line = infoLine,
  action,
}: {
  list: UserList
  /** Under the name on a card. */
  line?: (user: ListedUser) => string
  /** The button of a card. A visitor has none. */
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
