import type { ReactNode } from 'react'
import styles from './RockAni.module.css'

/** Rocks what it holds gently from side to side. */
export const RockAni = ({ children }: { children: ReactNode }) => (
  <span className={styles.rocking}>{children}</span>
)
