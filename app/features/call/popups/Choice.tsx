import { LGBtn } from '@/ui/LGBtn'
import styles from './popups.module.css'

interface Props {
  look: 'leave' | 'stay'
  title: string
  /** A smaller second line. */
  reason?: string
  onTap: () => void
}

/** One of two answers that lie side by side. */
export const Choice = ({ look, title, reason, onTap }: Props) => (
  <div className={styles[look]}>
    <LGBtn height={reason ? 48 : 40} titleSize={15} onTap={onTap}>
      <span>
        {title}
        {reason && <small className={styles.reason}>{reason}</small>}
      </span>
    </LGBtn>
  </div>
)
