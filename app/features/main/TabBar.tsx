import type { BottomTap } from '@/navigation/bottomTaps'
import { cx } from '@/ui/cx'
import styles from './TabBar.module.css'

interface Props {
  taps: BottomTap[]
  /** The index of the open tab. */
  selected: number
  onTap: (index: number) => void
  /** Larger titles. */
  large?: boolean
  /** Numbers of unread messages, by the key of the tab. */
  unread?: Record<string, number>
}

const badge = (count: number) => (count < 100 ? count : '99+')

/** The icons are part of the code: fetching a file for each would hold up the first drawing. */
const icons = import.meta.glob<string>('./tabs/*.svg', { query: '?raw', import: 'default', eager: true })

const Picture = ({ name }: { name: string }) => (
  <span className={styles.picture} dangerouslySetInnerHTML={{ __html: icons[`./tabs/${name}.svg`] }} />
)

/** The bar at the bottom of the main frame. */
export const TabBar = ({ taps, selected, onTap, large, unread = {} }: Props) => (
  <nav className={cx(styles.bar, large && styles.large)}>
    {taps.map(({ title, key }, index) => {
      const name = `${key}_${index === selected ? 'selected' : 'unselected'}`
      return (
        <button
          key={key}
          type="button"
          className={cx(styles.tap, index === selected && styles.selected)}
          aria-current={index === selected ? 'page' : undefined}
          onClick={() => onTap(index)}
        >
          <span className={styles.icon}>
            <Picture key={name} name={name} />
            {unread[key]! > 0 && <b className={styles.badge}>{badge(unread[key]!)}</b>}
          </span>
          <span>{title}</span>
        </button>
      )
    })}
  </nav>
)
