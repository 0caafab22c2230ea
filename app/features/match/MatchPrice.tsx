import { VIDEO } from '@contract/codes'
import { SystemConfig } from '@/core/systemConfig'
import { UserModel } from '@/services/mine/userModel'
import { observer } from '@/ui/observer'
import styles from './cards.module.css'

/** What a minute of a match costs. */
export const MatchPrice = observer(function MatchPrice({
  type,
  coin,
}: {
  type: number
  coin: number | null
}) {
  const isFree = type === VIDEO ? UserModel.haveFreeSpeedVideo : UserModel.haveFreeSpeedVoice
  return (
    <p className={styles.price}>
      {SystemConfig.GJ} <b>{isFree ? '免费体验' : `${coin ?? 0}金豆/分钟`}</b>
    </p>
  )
})
