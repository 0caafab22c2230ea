import type { ComponentProps, ReactNode } from 'react'
import { cx } from '../cx'
import { LGBtn } from '../LGBtn'
import styles from './Card.module.css'

interface Props {
  title?: string
  /** A large title in the accent colour. */
  accent?: boolean
  /** For long texts. */
  wide?: boolean
  /** The colour of the text: grey when left out. */
  tone?: 'dark' | 'faint'
  /** Drawn in one row below the text. A long text scrolls, the buttons do not. */
  buttons: ReactNode
  /** A small line under the buttons. */
  note?: ReactNode
  children: ReactNode
}

/** The white card of most popups, in the middle of the screen. */
export const Card = ({ title, accent, wide, tone, buttons, note, children }: Props) => (
  <div className={cx(styles.card, wide && styles.wide)}>
    {title && <h2 className={cx(styles.title, accent && styles.accent)}>{title}</h2>}
    <div className={cx(styles.body, typeof children === 'string' && styles.even, tone && styles[tone])}>
      {children}
    </div>
    <div className={styles.buttons}>{buttons}</div>
    {note && <p className={styles.note}>{note}</p>}
  </div>
)

/** A button of a card. Needs a `width` only if the card has several buttons. */
export const CardBtn = (props: ComponentProps<typeof LGBtn>) => (
  <LGBtn width={225} height={40} titleSize={16} {...props} />
)

type Answer = [text: string, onTap: ComponentProps<typeof LGBtn>['onTap']]

/** Two answers beside one another. The main answer stands out. */
export const CardBtns = ({ other, main }: { other: Answer; main: Answer }) => (
  <>
    <CardBtn outlined width={112} onTap={other[1]}>
      {other[0]}
    </CardBtn>
    <CardBtn width={112} onTap={main[1]}>
      {main[0]}
    </CardBtn>
  </>
)
