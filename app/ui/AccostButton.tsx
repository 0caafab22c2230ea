import type { MouseEvent } from 'react'
import type { AccostWayEnum } from '@/core/enums'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { Accost } from '@/services/chat/accost'
import styles from './AccostButton.module.css'
import { cx } from './cx'
import { Icon } from './Icon'
import { observer } from './observer'
import { useIsOnTop } from './shell/useLayer'
import { useRunning } from './useRunning'

interface Props {
  user: ChatDialogParams
  /** The list or page with the button, for the statistics. */
  way: AccostWayEnum
}

/** The small button on the card of a person. It greets that person, or opens the chat if they were greeted before. */
export const AccostButton = observer(function AccostButton({ user, way }: Props) {
  const isOnTop = useIsOnTop()
  const [tap, running] = useRunning(() => Accost.onTapAccost(user, way, isOnTop))
  const isGreeted = Accost.isGreeted(user)
  const onClick = (event: MouseEvent) => {
    event.stopPropagation()
    tap()
  }
  return (
    <button
      type="button"
      className={cx(styles.button, isGreeted && styles.greeted, running && styles.running)}
      onClick={onClick}
    >
      <Icon name={isGreeted ? 'message' : 'greet'} size={14} />
      {isGreeted ? '私信' : '搭讪'}
    </button>
  )
})
