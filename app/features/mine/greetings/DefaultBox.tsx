import { GreetingStatus } from '@contract/codes'
import type { UserMediaSayHelloItem } from '@contract/records/media'
import type { SayHelloData } from '@/services/mine/sayHelloData'
import { tellFailure } from '@/services/tellFailure'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { useRunning } from '@/ui/useRunning'
import styles from './DefaultBox.module.css'

/** The tick that makes a greeting the default of its kind. Only approved greetings can be ticked. */
export const DefaultBox = observer(function DefaultBox({
  data,
  item: { id, status },
}: {
  data: SayHelloData
  item: UserMediaSayHelloItem
}) {
  const isDefault = data.defaultId === id
  const [choose] = useRunning(() => data.setDefault(id).catch(tellFailure))
  return (
    <button
      type="button"
      role="checkbox"
      aria-label="设为默认"
      aria-checked={isDefault}
      className={cx(styles.box, isDefault && styles.on)}
      disabled={status !== GreetingStatus.APPROVED}
      onClick={() => isDefault || choose()}
    >
      <span>{isDefault && <Icon name="check" size={14} />}</span>
    </button>
  )
})
