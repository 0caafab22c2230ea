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
  /** Sets the padding, `--size` (of the text), `--line-height`, and `--lines` (how many the field shows at most). */
  className: string
  /** `isComposing`: the last word is still being entered with an input method, such as one for Chinese. */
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
