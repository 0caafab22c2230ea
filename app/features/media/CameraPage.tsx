import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import type { CameraParams, PageProps } from '@/navigation/routeTable'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { cx } from '@/ui/cx'
import { FloatingBack } from '@/ui/FloatingBack'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { useBackKey } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './CameraPage.module.css'
import { CameraState } from './cameraState'

const CIRCUMFERENCE = 2 * Math.PI * 34

/** What the front camera sees, as in a mirror. */
const Live = ({ stream }: { stream: MediaStream }) => {
  const video = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    video.current!.srcObject = stream
  }, [stream])
  return <video ref={video} className={styles.live} autoPlay muted playsInline />
}

/** Records a video with the front camera, and closes with it once the user has seen and confirmed it. */
export default observer(function CameraPage({ args: { lines, longest }, close }: PageProps<CameraParams>) {
  const state = useScreen(() => new CameraState(longest))
  const { stream, video, isRecording, hasFailed } = state
  const [tap] = useRunning(state.tap)
  useEffect(() => VoicePlayer.fprStop(), [])
  useBackKey(() => {
    if (video) state.again()
    return video !== null || isRecording
  })
  if (hasFailed)
    return (
      <div className={cx(styles.page, styles.failed)}>
        <LoadingPage onRetry={() => void state.open()} />
        <FloatingBack onBack={() => close()} />
      </div>
    )
  return (
    <div className={styles.page}>
      {stream && <Live stream={stream} />}
      {video && <video className={styles.taken} src={state.address} autoPlay loop playsInline />}
      {!video && (
        <div className={styles.text}>
          <p>{lines[0]}</p>
          <strong>{lines[1]}</strong>
        </div>
      )}
      {!video && !isRecording && <FloatingBack onBack={() => close()} />}
      <div className={styles.bar}>
        {video ? (
          <>
            <LGBtn outlined width={140} onTap={state.again}>
              重新录制
            </LGBtn>
            <LGBtn width={140} onTap={() => close(video)}>
              使用视频
            </LGBtn>
          </>
        ) : (
          <button
            type="button"
            className={cx(styles.capture, isRecording && styles.recording)}
            aria-label={isRecording ? '停止录制' : '开始录制'}
            disabled={!stream}
            onClick={() => tap()}
          >
            <svg viewBox="0 0 72 72" aria-hidden="true">
              <circle cx="36" cy="36" r="34" />
              <circle
                cx="36"
                cy="36"
                r="34"
                strokeDasharray={CIRCUMFERENCE}
                strokeDashoffset={CIRCUMFERENCE * (1 - (isRecording ? state.progress : 0))}
              />
            </svg>
          </button>
        )}
      </div>
    </div>
  )
})
