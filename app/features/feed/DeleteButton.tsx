import type { MouseEvent } from 'react'
import { Icon } from '@/ui/Icon'
import { useRunning } from '@/ui/useRunning'
import styles from './DeleteButton.module.css'

/** Deletes a post or a comment. Further taps are ignored until that is done. */
export function DeleteButton({ onTap }: { onTap: () => Promise<unknown> }) {
  const [tap] = useRunning(onTap)
  const onClick = (event: MouseEvent) => {
    event.stopPropagation()
    tap()
  }
  return (
    <button type="button" className={styles.button} onClick={onClick}>
      <Icon name="trash" size={14} />
      删除
    </button>
  )
}
