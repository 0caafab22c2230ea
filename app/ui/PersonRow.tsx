import type { ComponentProps, ReactNode } from 'react'
import { cx } from '@/ui/cx'
import { Nickname } from '@/ui/Nickname'
import styles from './PersonRow.module.css'

interface Props {
  user: ComponentProps<typeof Nickname>['user']
  avatar: ReactNode
  /** Drawn at the right. Several elements are placed below one another. */
  end: ReactNode
  /** Follows the name. */
  beside?: ReactNode
  onTap?: () => void
  /** Drawn below the name. */
  children: ReactNode
}

/** A person in a list. */
export const PersonRow = ({ user, avatar, end, beside, onTap, children }: Props) => (
  <article className={cx(styles.row, onTap && styles.tappable)} onClick={onTap}>
    {avatar}
    <div className={styles.who}>
      <div className={styles.name}>
        <Nickname user={user} />
        {beside}
      </div>
      {children}
    </div>
    <div className={styles.end}>{end}</div>
  </article>
)
