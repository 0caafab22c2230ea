import type { PopupCallbackListener } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { cx } from '../cx'
import { Icon } from '../Icon'
import styles from './BottomMenu.module.css'

/**
 * A menu that slides up from the bottom. A tap on a row closes it, unless the row asks a question first and the user
 * says no.
 */
export default function BottomMenu({ rows, close }: PopupProps & { rows: PopupCallbackListener[] }) {
  const choose = async (index: number) => {
    const { confirm, callback } = rows[index]
    if (confirm && !(await confirm())) return
    callback?.(index)
    close()
  }
  return (
    <div className={styles.menu}>
      {rows.map(({ title, subtitle, icon }, index) => (
        <button
          key={index}
          type="button"
          className={cx(styles.row, subtitle && styles.tall)}
          onClick={() => void choose(index)}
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
