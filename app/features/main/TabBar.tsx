import type { BottomTap } from '@/navigation/bottomTaps'
import { cx } from '@/ui/cx'
import { picture } from '@/ui/picture'
import styles from './TabBar.module.css'

interface Props {
  taps: BottomTap[]
  /** The position of the tab that shows. */
  selected: number
  onTap: (index: number) => void
  /** Larger titles. */
  large?: boolean
}

/** The bar at the bottom of the main frame. */
export const TabBar = ({ taps, selected, onTap, large }: Props) => (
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
          <img src={picture(`bottomTap/${key}_unselected`)} alt="" />
          <img src={picture(`bottomTap/${key}_selected`)} alt="" />
        </span>
        {title}
      </button>
    ))}
  </nav>
)
