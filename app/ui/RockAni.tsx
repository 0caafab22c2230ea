import type { ReactNode } from 'react'
import styles from './RockAni.module.css'

/** Rocks its content gently from side to side. */
export const RockAni = ({ children }: { children: ReactNode }) => (
  <span className={styles.rocking}>{children}</span>
)
