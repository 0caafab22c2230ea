import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { GrabChatCommonData } from '@/services/match/grabChatCommonData'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { PhoneRinging } from '@/ui/PhoneRinging'
import { BannerStrip } from './BannerStrip'
import styles from './FriendPageTop.module.css'

/** The entrances to the random matches, above the lists of people. */
export const FriendPageTop = observer(function FriendPageTop({ isTourist }: { isTourist?: boolean }) {
  const { getVideoBanner, getTouristVideoBanner, videoBanner, touristVideoBanner } = GrabChatCommonData
  useEffect(
    () => void untilLoaded(isTourist ? getTouristVideoBanner : getVideoBanner),
    [isTourist, getVideoBanner, getTouristVideoBanner],
  )

  const banners = isTourist ? touristVideoBanner : videoBanner
  const open = (match: 'GRAB_CHAT_VIDEO' | 'GRAB_CHAT_VOICE') =>
    void (isTourist ? Popup.showTouristLoginBS() : Navigator.push(match))

  return (
    <div className={styles.top}>
      {!SystemConfig.isAuditMode && (
        <div className={styles.cards}>
          <button
            type="button"
            className={cx(styles.card, styles.video)}
            onClick={() => open('GRAB_CHAT_VIDEO')}
          >
            <span>
              <b>视频匹配</b>
              {UserModel.haveFreeSpeedVideo ? '免费视频' : '真人视频'}
            </span>
            {banners.length > 0 && <BannerStrip banners={banners} />}
          </button>
          <button
            type="button"
            className={cx(styles.card, styles.voice)}
            onClick={() => open('GRAB_CHAT_VOICE')}
          >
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
