import { copy } from '@/services/copy'
import { Icon } from '@/ui/Icon'
import styles from './CopiedNumber.module.css'

/** A user number. A tap on the symbol copies it. */
export const CopiedNumber = ({ number }: { number: string }) => (
  <div className={styles.number}>
    <span>ID: {number}</span>
    <button type="button" aria-label="复制编号" onClick={() => void copy(number)}>
      <Icon name="copy" size={14} />
    </button>
  </div>
)
