import { useState } from 'react'
import type { Call } from '@/services/call/call'
import { UserModel } from '@/services/mine/userModel'
import { Floating } from '@/ui/Floating'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { CallBtn } from './CallBtn'
import { CallClockText, CallFreeTime } from './CallClockText'
import { CameraBtn, HangupBtn, MicrophoneBtn } from './CallControls'
import { CallGlassBg } from './CallGlassBg'
import styles from './CallVideoDisplay.module.css'
import { Picture } from './Picture'

interface Props {
  call: Call
}

interface ViewProps extends Props {
  /** When the user exchanges the two pictures, this element is moved: a new video element would be dark at first. */
  video: HTMLVideoElement
}

/** A portrait in place of a video that is switched off or has not come yet. */
const Portrait = ({ avatar, text }: { avatar: string; text: string }) => (
  <>
    <CallGlassBg avatar={avatar} blur />
    <div className={styles.portrait}>
      <KivImg url={avatar} />
      <p>{text}</p>
    </div>
  </>
)

const OtherDisplay = observer(function OtherDisplay({ call: { media, peer }, video }: ViewProps) {
  if (!media.isPeerCameraOn) return <Portrait avatar={peer.avatar} text="对方已关闭摄像头" />
  if (!media.isPeerPlaying) return <Portrait avatar={peer.avatar} text="正在获取对方视频画面..." />
  return (
    <>
      <CallGlassBg avatar={peer.avatar} blur />
      <Picture video={video} />
    </>
  )
})

const MineDisplay = observer(function MineDisplay({ call: { media }, video }: ViewProps) {
  if (!media.isCameraOn) return <Portrait avatar={UserModel.userInfo?.avatar ?? ''} text="你已关闭摄像头" />
  return media.isPreviewReady ? <Picture video={video} isMirrored={media.isFront} /> : null
})

/** A connected video call: one picture fills the page, the other lies over it. */
export const CallVideoDisplay = observer(function CallVideoDisplay({ call }: Props) {
  const { media } = call
  const [isExchanged, setExchanged] = useState(false)
  const [videos] = useState(() => {
    const made = { mine: document.createElement('video'), other: document.createElement('video') }
    media.startPreview(made.mine)
    media.startPlayingStream(made.other)
    return made
  })
  const mine = <MineDisplay call={call} video={videos.mine} />
  const other = <OtherDisplay call={call} video={videos.other} />
  return (
    <>
      <div className={styles.large}>{isExchanged ? mine : other}</div>
      <div className={styles.clock}>
        <CallClockText call={call} />
      </div>
      <div className={styles.free}>
        <CallFreeTime call={call} />
      </div>
      <div className={styles.safe}>
        <Floating bothSides place={0} top={82} right={16} bottom={206}>
          <button
            type="button"
            className={styles.small}
            aria-label="切换画面"
            onClick={() => setExchanged(!isExchanged)}
          >
            {isExchanged ? other : mine}
          </button>
        </Floating>
      </div>
      <footer className={styles.controls}>
        <div className={styles.row}>
          <CameraBtn call={call} />
          <MicrophoneBtn call={call} />
          <CallBtn icon="camera_change" label="切换摄像头" onTap={media.useFrontCamera} />
        </div>
        <HangupBtn onTap={call.hangup} />
      </footer>
    </>
  )
})
