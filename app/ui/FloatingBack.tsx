import styles from './FloatingBack.module.css'
import { Icon } from './Icon'

/** The way back on a page without a bar: a white button in its upper left corner. */
export const FloatingBack = ({ onBack }: { onBack: () => void }) => (
  <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
    <Icon name="back" size={20} />
  </button>
)
