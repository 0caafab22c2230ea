import type { KeyboardEvent, RefObject } from 'react'
import styles from './GrowingField.module.css'
import { cx } from './cx'
import { limitedText } from './limitedText'

interface Props {
  field: RefObject<HTMLTextAreaElement | null>
  value: string
  /** In visible characters. */
  longest: number
  placeholder: string
  /** Gives the padding, the `--size` of the text, and the height and most number of its lines. */
  className: string
  /** `isComposing`: an input method is not done with its last word. */
  onText: (text: string, isComposing: boolean) => void
  onFocus: () => void
  onKeyDown?: (event: KeyboardEvent) => void
}

/** A text field that is as high as its text. */
export const GrowingField = ({ field, value, longest, className, onText, ...rest }: Props) => (
  <label className={cx(styles.field, className)} data-text={value}>
    <textarea ref={field} rows={1} value={value} {...limitedText(longest, onText)} {...rest} />
  </label>
)
