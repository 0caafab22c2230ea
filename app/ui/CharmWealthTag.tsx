import { SystemConfig } from '@/core/systemConfig'
import styles from './CharmWealthTag.module.css'
import { observer } from './observer'
import { picture } from './picture'

const LEVELS_A_PICTURE = 11
const PICTURES = 6
const UNKNOWN = -1

/** The charm level of a woman, or a dash if she hides it (-1). */
export const CharmWealthTag = observer(function CharmWealthTag({ charm }: { charm: number }) {
  if (SystemConfig.isAuditMode) return null
  const band = Math.floor(Math.max(charm, 0) / LEVELS_A_PICTURE) + 1
  const background = `url(${picture(`richCharm/charm_${Math.min(band, PICTURES)}`)})`
  return (
    <span className={styles.badge} style={{ backgroundImage: background }}>
      {charm === UNKNOWN ? '-' : charm}
    </span>
  )
})
