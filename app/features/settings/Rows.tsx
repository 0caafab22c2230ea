import type { ReactNode } from 'react'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { Switch } from '@/ui/Switch'
import { useRunning } from '@/ui/useRunning'
import styles from './Rows.module.css'

interface Titled {
  title: string
  /** A grey text under the title. */
  explanation?: string
}

const Title = ({ title, explanation }: Titled) => (
  <span className={styles.title}>
    {title}
    {explanation && <small>{explanation}</small>}
  </span>
)

interface LinkRowProps extends Titled {
  /** An icon of the icon set, before the title. */
  icon?: string
  /** Shown before the arrow, for example the current value. */
  children?: ReactNode
  onTap: () => Promise<unknown> | void
}

/** A row with an arrow, which opens something at a tap. */
export function LinkRow({ icon, children, onTap, ...titled }: LinkRowProps) {
  const [tap] = useRunning(onTap)
  return (
    <button type="button" className={cx(styles.row, styles.link)} onClick={() => tap()}>
      {icon && <Icon name={icon} size={24} />}
      <Title {...titled} />
      {children && <span className={styles.value}>{children}</span>}
      <Icon name="arrow_right" size={16} />
    </button>
  )
}

interface SwitchRowProps extends Titled {
  isOn: boolean
  /** Has to change `isOn`: the switch does not move by itself. */
  onSwitch: (isOn: boolean) => Promise<unknown>
}

export const SwitchRow = ({ isOn, onSwitch, ...titled }: SwitchRowProps) => (
  <div className={styles.row}>
    <Title {...titled} />
    <Switch name={titled.title} isOn={isOn} onSwitch={onSwitch} />
  </div>
)

/** Rows that belong together. */
export const Rows = ({ children }: { children: ReactNode }) => <div className={styles.rows}>{children}</div>
