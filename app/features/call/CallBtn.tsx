import { cx } from '@/ui/cx'
import { picture } from '@/ui/picture'
import { rem } from '@/ui/rem'
import { useRunning } from '@/ui/useRunning'
import styles from './CallBtn.module.css'

interface Props {
  /** Name of a picture in the folder `call`. */
  icon: string
  label: string
  /** In px on a 375 px wide screen. */
  size?: number
  onTap: () => Promise<unknown> | void
}

/** A round button with its name under it. */
export function CallBtn({ icon, label, size = 60, onTap }: Props) {
  const [tap, running] = useRunning(onTap)
  return (
    <button type="button" className={cx(styles.button, running && styles.running)} onClick={() => tap()}>
      <img src={picture(`call/${icon}`)} alt="" style={{ width: rem(size), height: rem(size) }} />
      {label}
    </button>
  )
}
