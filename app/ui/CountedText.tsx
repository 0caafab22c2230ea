import { visibleLength } from '@contract/text'
import styles from './CountedText.module.css'
import { limitedText } from './limitedText'

interface Props {
  value: string
  onText: (text: string) => void
  /** In visible characters. */
  longest: number
  rows: number
  placeholder: string
}

/** A text field of several lines that shows how many characters are used. */
export const CountedText = ({ value, onText, longest, rows, placeholder }: Props) => (
  <div className={styles.field}>
    <textarea rows={rows} placeholder={placeholder} value={value} {...limitedText(longest, onText)} />
    <span>
      {visibleLength(value)}/{longest}
    </span>
  </div>
)
