import type { UserSimpleListItem } from '@contract/records/discovery'
import type { CSSProperties, ReactNode } from 'react'
import { picture } from '@/ui/picture'
import { CommonUserAvatar } from '@/ui/UserAvatar'
import styles from './GuardRow.module.css'

const MEDALS = 3
/** Gold, silver and bronze, as on the medals. */
const colours = ['#fbcd68', '#b8e5e8', '#ffb077']

interface Props {
  guard: UserSimpleListItem
  /** From 0. */
  rank: number
  /** Name and age. */
  children: ReactNode
  end: ReactNode
}

/** One row of a ranking: a guard, or a person whom the user guards. */
export const GuardRow = ({ guard, rank, children, end }: Props) => (
  <article className={styles.row}>
    <span className={styles.rank}>
      {rank < MEDALS ? <img src={picture(`guard/rank_${rank}`)} alt={`第${rank + 1}名`} /> : String(rank + 1)}
    </span>
    <span className={styles.avatar} style={{ '--medal': colours[rank] ?? '#fff' } as CSSProperties}>
      <CommonUserAvatar avatar={guard.avatar} avatarFrame={guard.avatar_frame} size={50} />
    </span>
    <div className={styles.who}>{children}</div>
    <div className={styles.end}>{end}</div>
  </article>
)
