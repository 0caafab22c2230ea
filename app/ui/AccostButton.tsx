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
  /** Where the card with the button stands. */
  way: AccostWayEnum
}

/** The small button on the cards of people: greets somebody, and leads to the chat from then on. */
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
