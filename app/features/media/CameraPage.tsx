import { reaction } from 'mobx'
import { useEffect, useLayoutEffect, useRef } from 'react'
import { Navigator } from '@/navigation/navigator'
import type { CameraParams, PageProps } from '@/navigation/routeTable'
import { CallManager } from '@/services/call/callManager'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { cx } from '@/ui/cx'
import { FloatingBack } from '@/ui/FloatingBack'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { useBackKey } from '@/ui/shell/useLayer'
import { useInSight } from '@/ui/shell/useInSight'
import { useShield } from '@/ui/shell/useShield'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './CameraPage.module.css'
import { CameraState } from './cameraState'
import { CameraView } from './CameraView'
import { LiveCheck } from './LiveCheck'

const CIRCUMFERENCE = 2 * Math.PI * 34

const play = (video: HTMLVideoElement | null) => void video?.play().catch(() => {})

/** Opens the camera or, during a video call in the small window, uses the picture of the call. */
function open(state: CameraState): void {
  const media = CallManager.call?.media
  // The page needs the front camera. The call had the back one, so it stops sending: the peer must not see the user.
  if (media && !media.isFront) void media.enableCamera(false)
  void state.open(media?.copyCamera())
}

const words = {
  video: { again: '重新录制', use: '使用视频' },
  picture: { again: '重拍', use: '使用照片' },
}

const Capture = observer(function Capture({ state, isVideo }: { state: CameraState; isVideo: boolean }) {
  const { isRecording, view, progress } = state
  const [tap] = useRunning(state.tap)
  const label = isVideo ? (isRecording ? '停止录制' : '开始录制') : '拍照'
  return (
    <button
      type="button"
      className={cx(styles.capture, isVideo && styles.red, isRecording && styles.recording)}
      aria-label={label}
      disabled={!view}
      onClick={() => tap()}
    >
      <svg viewBox="0 0 72 72" aria-hidden="true">
        <circle cx="36" cy="36" r="34" />
        <circle
          cx="36"
          cy="36"
          r="34"
          strokeDasharray={CIRCUMFERENCE}
          strokeDashoffset={CIRCUMFERENCE * (1 - (isRecording ? progress : 0))}
        />
      </svg>
    </button>
  )
})

/**
 * Takes a picture or video with the front camera, and closes with the file. The user first has to confirm it, except in
 * a live check.
 */
export default observer(function CameraPage({ args, close }: PageProps<CameraParams>) {
  const isVideo = args.takes === 'video'
  const state = useScreen(() => new CameraState(isVideo ? args.longest : undefined))
  const { stream, taken, address, isRecording, hasFailed } = state
  const { again, use } = words[isVideo ? 'video' : 'picture']
  const video = useRef<HTMLVideoElement>(null)
  useEffect(() => VoicePlayer.fprStop(), [])
  const isInSight = useInSight((isInSight) => (isInSight ? play(video.current) : video.current?.pause()))
  // Closes the camera, which also ends a recording, while something covers the page, the app is hidden or a call opens
  // the camera: many phones cannot open it twice, and another window may need it.
  useLayoutEffect(
    () =>
      reaction(
        () => isInSight() && !CallManager.call?.isOpeningCamera,
        (isFree) => {
          if (isFree) open(state)
          else if (Navigator.isOpen('CAMERA')) state.rest() // a page that closes shows its picture until it is gone
        },
        { fireImmediately: true },
      ),
    [isInSight, state],
  )
  useEffect(() => (isInSight() ? play(video.current) : undefined), [address, isInSight])
  useShield(taken !== null)
  useBackKey(() => {
    if (taken) state.again()
    return taken !== null || isRecording
  })
  // If the camera fails, a picture or video that was taken before stays on the page.
  if (hasFailed && !isRecording && !taken)
    return (
      <div className={cx(styles.page, styles.failed)}>
        <LoadingPage onRetry={() => open(state)} />
        <FloatingBack onBack={() => close()} />
      </div>
    )
  if (args.takes === 'portrait') return <LiveCheck state={state} close={close} />
  return (
    <div className={styles.page}>
      {stream && <CameraView stream={stream} see={state.see} className={styles.live} />}
      {taken && isVideo && (
        <video
          ref={video}
          className={styles.taken}
          src={address}
          loop
          muted={CallManager.call !== null} // the user has to hear the peer
          playsInline
          disablePictureInPicture
        />
      )}
      {taken && !isVideo && <img className={styles.taken} src={address} alt="拍好的照片" />}
      {!taken && isVideo && (
        <div className={styles.text}>
          <p>{args.lines[0]}</p>
          <strong>{args.lines[1]}</strong>
        </div>
      )}
      {!taken && !isRecording && <FloatingBack onBack={() => close()} />}
      <div className={styles.bar}>
        {taken ? (
          <>
            <LGBtn outlined width={140} onTap={state.again}>
              {again}
            </LGBtn>
            <LGBtn width={140} onTap={() => close(taken)}>
              {use}
            </LGBtn>
          </>
        ) : (
          <Capture state={state} isVideo={isVideo} />
        )}
      </div>
    </div>
  )
})
