import type { BottomTap } from '@/navigation/bottomTaps'
import { cx } from '@/ui/cx'
import { picture } from '@/ui/picture'
import styles from './TabBar.module.css'

interface Props {
  taps: BottomTap[]
  /** The position of the tab that shows. */
  selected: number
  onTap: (index: number) => void
  /** The taps lead elsewhere: no other tab ever shows. */
  isFixed?: boolean
  /** Larger titles. */
  large?: boolean
  /** What is unread behind a tab, by its key. */
  unread?: Record<string, number>
}

const badge = (count: number) => (count < 100 ? count : '99+')

/** Where the choice can change, both pictures are there from the start: so nothing flickers. */
const pictures = (isSelected: boolean, isFixed?: boolean) =>
  isFixed ? [isSelected ? 'selected' : 'unselected'] : ['unselected', 'selected']

/** The bar at the bottom of the main frame. */
export const TabBar = ({ taps, selected, onTap, isFixed, large, unread = {} }: Props) => (
  <nav className={cx(styles.bar, large && styles.large)}>
    {taps.map(({ title, key }, index) => (
      <button
        key={key}
        type="button"
        className={cx(styles.tap, index === selected && styles.selected)}
        aria-current={index === selected ? 'page' : undefined}
        onClick={() => onTap(index)}
      >
        <span className={styles.icon}>
          {pictures(index === selected, isFixed).map((state) => (
            <img key={state} src={picture(`bottomTap/${key}_${state}`)} alt="" />
          ))}
          {unread[key]! > 0 && <b className={styles.badge}>{badge(unread[key]!)}</b>}
        </span>
        <span>{title}</span>
      </button>
    ))}
  </nav>
)
