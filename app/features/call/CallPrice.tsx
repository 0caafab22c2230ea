import { SystemConfig } from '@/core/systemConfig'
import type { Call } from '@/services/call/call'
import { Icon } from '@/ui/Icon'
import styles from './CallPrice.module.css'

/** What a call costs, over the buttons while it rings. */
export const CallPrice = ({ call }: { call: Call }) =>
  SystemConfig.isAuditMode ? null : (
    <p className={styles.price}>
      <Icon name={call.isVideo ? 'video' : 'phone'} size={18} />
      {call.priceLine}
    </p>
  )
