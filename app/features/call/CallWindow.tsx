import type { Call } from '@/services/call/call'
import { CallManager } from '@/services/call/callManager'
import { Floating } from '@/ui/Floating'
import { observer } from '@/ui/observer'
import { CallClockText } from './CallClockText'
import { CallGlassBg } from './CallGlassBg'
import styles from './CallWindow.module.css'

interface Props {
  call: Call
}

const VideoContent = observer(function VideoContent({ call: { state, media } }: Props) {
  const showPeer = (element: HTMLVideoElement | null) => {
    if (element) media.startPlayingStream(element)
  }
  if (state !== 'ING') return <p>等待接听中</p>
  if (!media.isPeerCameraOn) return <p>对方已关闭摄像头</p>
  return media.isPeerPlaying ? <video ref={showPeer} /> : <p>正在连接...</p>
})

const CallVideoWindow = ({ call }: Props) => (
  <button type="button" className={styles.video} aria-label="返回通话" onClick={CallManager.maximize}>
    <CallGlassBg avatar={call.peer.avatar} blur />
    <VideoContent call={call} />
    <CallClockText call={call} />
  </button>
)

const CallVoiceWindow = observer(function CallVoiceWindow({ call }: Props) {
  const isConnected = call.state === 'ING'
  return (
    <button type="button" className={styles.voice} aria-label="返回通话" onClick={CallManager.maximize}>
      {isConnected ? '语音中' : '等待接听中'}
      {isConnected && (call.media.isPeerPlaying ? <CallClockText call={call} /> : <span>正在连接...</span>)}
    </button>
  )
})

/** The small window of a call, while the user is on other pages. A tap leads back to the call. */
export default observer(function CallWindow() {
  const { call, isMinimized } = CallManager
  if (!call) return null
  return (
    <Floating bothSides aboveSheets top={50} bottom={60} place={0.67} isHidden={!isMinimized}>
      {isMinimized && (call.isVideo ? <CallVideoWindow call={call} /> : <CallVoiceWindow call={call} />)}
    </Floating>
  )
})
