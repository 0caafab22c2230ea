import type { CSSProperties } from 'react'
import { Popup } from '@/navigation/popup'
import styles from './AgreementLink.module.css'

interface Props {
  /** The agreement: 1 real name, 2 privacy, 4 recharge, 5 user agreement. */
  id: number
  /** The title of the popup that shows the agreement. */
  title: string
  /** If left out, the link has the colour of the text around it. */
  color?: CSSProperties['color']
  children: string
}

/** The name of an agreement. A tap opens the agreement in a popup. */
export const AgreementLink = ({ id, title, color, children }: Props) => (
  <button
    type="button"
    className={styles.link}
    style={{ color }}
    onClick={() => void Popup.showAgreementPopup(id, title)}
  >
    {children}
  </button>
)
