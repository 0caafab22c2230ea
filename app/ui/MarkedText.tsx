import { markedPieces } from '@/core/text'
import { cx } from './cx'
import styles from './MarkedText.module.css'

interface Props {
  /** Parts in square brackets are highlighted, and drawn without the brackets. */
  text: string
  /** The colour of the highlighted parts. */
  mark?: string
}

const pieces = (text: string, mark: string) =>
  markedPieces(text).map((piece, index) =>
    piece.marked ? (
      <b key={index} style={{ color: mark }}>
        {piece.text}
      </b>
    ) : (
      piece.text
    ),
  )

/** A text with highlighted parts. The rest has the colour and size of the text around it. */
export const MarkedText = ({ text, mark = 'var(--pink)' }: Props) => (
  <span className={styles.text}>{pieces(text, mark)}</span>
)

/** A text with highlighted parts and a new line at every ";". */
export const MarkedLines = ({ text, mark = 'var(--accent)' }: Props) => (
  <div>
    {text
      .split(';')
      .filter(Boolean)
      .map((line, index) => (
        <p key={index} className={cx(styles.text, styles.line)}>
          {pieces(line, mark)}
        </p>
      ))}
  </div>
)
