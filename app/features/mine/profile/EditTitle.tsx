import type { ReactNode } from 'react'
import styles from './EditTitle.module.css'

interface Props {
  /** A small remark after the title. */
  note?: ReactNode
  children: string
}

/** The title of a section of the profile editor. */
export const EditTitle = ({ note, children }: Props) => (
  <h2 className={styles.title}>
    {children}
    {note && <small>{note}</small>}
  </h2>
)
