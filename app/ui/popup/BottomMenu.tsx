import type { PopupCallbackListener } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { cx } from '../cx'
import { Icon } from '../Icon'
import styles from './BottomMenu.module.css'

/** A menu at the bottom of the screen. A tap on any row closes it. */
export default function BottomMenu({ rows, close }: PopupProps & { rows: PopupCallbackListener[] }) {
  const choose = (index: number) => {
    rows[index].callback?.(index)
    close()
  }
  return (
    <div className={styles.menu}>
      {rows.map(({ title, subtitle, icon }, index) => (
        <button
          key={index}
          type="button"
          className={cx(styles.row, subtitle && styles.tall)}
          onClick={() => choose(index)}
        >
          <span className={styles.title}>
            {icon && <Icon name={icon} size={20} />}
            {title}
          </span>
          {subtitle && <span className={styles.subtitle}>{subtitle}</span>}
        </button>
      ))}
    </div>
  )
}
