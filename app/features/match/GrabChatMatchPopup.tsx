import { type CallType, VIDEO, VOICE } from '@contract/codes'
import { useEffect } from 'react'
import { ReportEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import type { PopupProps } from '@/navigation/present'
import { requestForMatch } from '@/services/call/devices'
import { ReportManager } from '@/services/main/reportManager'
import { GrabChatCommonData } from '@/services/match/grabChatCommonData'
import { startMatch } from '@/services/match/startMatch'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { WaterRipple } from '@/ui/WaterRipple'
import { CloseBelow } from '@/ui/popup/CloseBelow'
import styles from './GrabChatMatchPopup.module.css'

/** The size (px on a 375 px wide screen) and the place of each face. */
const places = [
  { size: 60, className: styles.first },
  { size: 40, className: styles.second },
  { size: 50, className: styles.third },
]

interface ChoiceProps {
  isVideo?: boolean
  /** The number of free matches that are left. */
  free: number
  coin: number
  onTap: () => void
}

const Choice = ({ isVideo, free, coin, onTap }: ChoiceProps) => (
  <button type="button" className={cx(styles.choice, isVideo && styles.video)} onClick={onTap}>
    {free > 0 && <i>剩余{free}次免费体验</i>}
    发起{isVideo ? '视频' : '语音'}匹配
    <small>({coin}金豆/分钟)</small>
  </button>
)

/** Offers a man a random match. The search then runs in the small window (`CallFloating`). */
export default observer(function GrabChatMatchPopup({ close }: PopupProps) {
  useEffect(() => void untilLoaded(GrabChatCommonData.video.get), [])
  const { free_speed_video_num = 0, free_speed_voice_num = 0 } = UserModel.userAccountOther ?? {}
  const choose = async (type: CallType) => {
    close()
    const isVideo = type === VIDEO
    if (!(await requestForMatch(isVideo))) return
    ReportManager.report(isVideo ? ReportEnum.MATCH_POPUP_VIDEO_CLICK : ReportEnum.MATCH_POPUP_VOICE_CLICK)
    await startMatch(type)
  }
  return (
    <div className={styles.popup}>
      <section
        className={styles.card}
        style={{ backgroundImage: `url(${picture('guard/popup_backgroup')})` }}
      >
        <h2>发起匹配, 寻找有缘人....</h2>
        <div className={styles.faces}>
          <WaterRipple />
          {GrabChatCommonData.video.value?.list.slice(0, places.length).map(({ pic }, index) => {
            const { size, className } = places[index]!
            return (
              <span key={index} className={cx(styles.face, className)}>
                <KivImg url={pic} width={size} height={size} radius={size} hideLoading />
              </span>
            )
          })}
        </div>
        <div className={styles.choices}>
          <Choice
            free={free_speed_voice_num}
            coin={SystemConfig.getVoiMinuteCoin}
            onTap={() => void choose(VOICE)}
          />
          <Choice
            isVideo
            free={free_speed_video_num}
            coin={SystemConfig.getVidMinuteCoin}
            onTap={() => void choose(VIDEO)}
          />
        </div>
      </section>
      <CloseBelow onTap={() => close()} />
    </div>
  )
})
