import { cx } from './cx'
import styles from './TabTitles.module.css'

interface Props {
  titles: string[]
  /** The chosen title. */
  index: number
  onTap: (index: number) => void
  /** Large, in place of the title of a page. */
  large?: boolean
  /** Aligned to the left, if there are other controls in the same row. */
  left?: boolean
}

/** The titles of lists that share a page. */
export const TabTitles = ({ titles, index, onTap, large, left }: Props) => (
  <nav className={cx(styles.titles, large && styles.large, left && styles.left)} role="tablist">
    {titles.map((title, at) => (
      <button
        key={title}
        type="button"
        role="tab"
        aria-selected={at === index}
        className={cx(styles.title, at === index && styles.chosen)}
        onClick={() => onTap(at)}
      >
        {title}
      </button>
    ))}
  </nav>
)
