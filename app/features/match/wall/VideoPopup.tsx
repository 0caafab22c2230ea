import type { VideoPopupSignal } from '@contract/records/signals'
import { useRef } from 'react'
import { ReportEnum } from '@/core/enums'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { ReportManager } from '@/services/main/reportManager'
import { callByVideo } from '@/services/match/wall/videoCall'
import { Net } from '@/services/net'
import { AgeBirthdayComp } from '@/ui/AgeBirthdayComp'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { picture } from '@/ui/picture'
import { useBackKey } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import { CloseBelow } from '@/ui/popup/CloseBelow'
import styles from './VideoPopup.module.css'

const FREE = 1

/** Offers a man a video call with a woman whom the server recommends, and shows her video. */
export default function VideoPopup({ offer, close }: PopupProps & { offer: VideoPopupSignal }) {
  const { id, nickname, birthday, sex, free, coin, resource, cover_resource, size } = offer
  const isClosed = useRef(false)
  const leave = () => {
    isClosed.current = true
    close()
  }
  useBackKey(() => {
    leave()
    return true
  })
  const dismiss = () => {
    void Net.closeVideoPopup()
    leave()
  }
  const play = () => void Navigator.push('VIDEO_VIEWER_COMMON', { url: resource, aspectRatio: size || 1 })
  const [call, isCalling] = useRunning(async (isCameraOff: boolean) => {
    ReportManager.report(ReportEnum.VIDEO_POPUP_CALL)
    const isWanted = () => !isClosed.current
    if (await callByVideo(id, { isOffer: true, isCameraOff, isWanted })) leave()
  })
  return (
    <div className={styles.popup}>
      <div className={styles.cover}>
        <KivImg url={cover_resource} onTap={play} />
        <div className={styles.shade} />
        {free === FREE && <span className={styles.free}>免费</span>}
        <button type="button" className={styles.play} aria-label="播放视频" onClick={play}>
          <Icon name="play" size={36} />
        </button>
        <div className={styles.about}>
          <h2>
            {nickname}
            <AgeBirthdayComp birthday={birthday} sex={sex} />
          </h2>
          <span>
            <img src={picture('common/coin')} alt="" />
            {coin}金豆
          </span>
        </div>
        <div className={isCalling ? styles.running : styles.buttons}>
          <button type="button" onClick={() => call(true)}>
            私密接听
            <small>关闭摄像头</small>
          </button>
          <button type="button" className={styles.open} onClick={() => call(false)}>
            正常接听
            <small>开启摄像头</small>
          </button>
        </div>
      </div>
      <CloseBelow onTap={dismiss} />
    </div>
  )
}
