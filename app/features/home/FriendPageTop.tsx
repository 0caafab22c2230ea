import { type CallType, VIDEO, VOICE } from '@contract/codes'
import { useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { Popup } from '@/navigation/popup'
import { GrabChatCommonData } from '@/services/match/grabChatCommonData'
import { UserModel } from '@/services/mine/userModel'
import { BannerStrip } from '@/ui/BannerStrip'
import { cx } from '@/ui/cx'
import { observer } from '@/ui/observer'
import { PhoneRinging } from '@/ui/PhoneRinging'
import { useRunning } from '@/ui/useRunning'
import styles from './FriendPageTop.module.css'

interface Props {
  /** Opens the match page. Missing on the page of visitors, where a tap asks them to sign in. */
  onMatch?: (type: CallType) => Promise<void>
}

/** The entrances to the random matches, above the lists of people. */
export const FriendPageTop = observer(function FriendPageTop({ onMatch }: Props) {
  const { get, value } = GrabChatCommonData[onMatch ? 'video' : 'touristVideo']
  useEffect(() => void untilLoaded(get), [get])
  const banners = value?.list ?? []
  const [open] = useRunning(
    async (type: CallType) => void (await (onMatch ?? Popup.showTouristLoginBS)(type)),
  )

  return (
    <div className={styles.top}>
      {!SystemConfig.isAuditMode && (
        <div className={styles.cards}>
          <button type="button" className={cx(styles.card, styles.video)} onClick={() => open(VIDEO)}>
            <span>
              <b>视频匹配</b>
              {UserModel.haveFreeSpeedVideo ? '免费视频' : '真人视频'}
            </span>
            {banners.length > 0 && <BannerStrip banners={banners} />}
          </button>
          <button type="button" className={cx(styles.card, styles.voice)} onClick={() => open(VOICE)}>
            <span>
              <b>语音匹配</b>
              匹配好友
            </span>
            <PhoneRinging />
          </button>
        </div>
      )}
    </div>
  )
})
