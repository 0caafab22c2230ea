import type { ReactNode } from 'react'
import styles from './AppBar.module.css'
import { Icon } from './Icon'

/** The bar at the top of a page: a back button if `onBack` is given, the title, and `children` on the right. */
export function AppBar({
  title,
  onBack,
  children,
}: {
  title?: ReactNode
  onBack?: () => void
  children?: ReactNode
}) {
  return (
    <header className={styles.bar}>
      {onBack && (
        <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
          <Icon name="back" size={22} />
        </button>
      )}
      {title && <h1 className={styles.title}>{title}</h1>}
      <div className={styles.actions}>{children}</div>
    </header>
  )
}
