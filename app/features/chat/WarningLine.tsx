import { PassingLine } from '@/ui/PassingLine'
import styles from './WarningLine.module.css'

/** The warning over a chat. Another text needs another `key`. */
export const WarningLine = ({ text }: { text: string }) => (
  <PassingLine className={styles.strip} text={text} />
)
