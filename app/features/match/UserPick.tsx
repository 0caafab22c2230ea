import { type ReactNode, useState } from 'react'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { picture } from '@/ui/picture'
import styles from './UserPick.module.css'

interface Person {
  id: number
  nickname: string
  avatar: string
}

/** The ids of the ticked people, at first those in `first`, and a function that changes the tick of one person. */
export function usePicked(first: number[]) {
  const [picked, setPicked] = useState(first)
  const flip = (id: number) =>
    setPicked((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]))
  return [picked, flip] as const
}

interface Props {
  title: string
  people: Person[]
  picked: number[]
  /** Missing while the ticks cannot be changed. */
  onFlip?: (id: number) => void
  onClose: () => void
  /** Shown below the people. */
  children: ReactNode
}

/** A card with people to choose from. */
export const UserPick = ({ title, people, picked, onFlip, onClose, children }: Props) => (
  <section className={styles.card} style={{ backgroundImage: `url(${picture('chat/intimacy_popup')})` }}>
    <h2>{title}</h2>
    <button type="button" className={styles.close} aria-label="关闭" onClick={onClose}>
      <Icon name="close_circle" size={25} />
    </button>
    <div className={styles.people}>
      {people.map(({ id, nickname, avatar }) => {
        const isPicked = picked.includes(id)
        return (
          <button
            key={id}
            type="button"
            role="checkbox"
            aria-checked={isPicked}
            className={cx(styles.person, !isPicked && styles.left)}
            disabled={!onFlip}
            onClick={() => onFlip?.(id)}
          >
            <KivImg url={avatar} width={80} height={80} radius={12} />
            <i className={styles.tick}>{isPicked && <Icon name="check" size={12} />}</i>
            <b>{nickname}</b>
          </button>
        )
      })}
    </div>
    {children}
  </section>
)
