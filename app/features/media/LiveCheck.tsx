import { useEffect, useState } from 'react'
import { FloatingBack } from '@/ui/FloatingBack'
import { observer } from '@/ui/observer'
import type { CameraState } from './cameraState'
import { CameraView } from './CameraView'
import styles from './LiveCheck.module.css'

const STEPS = ['请正对镜头', '请眨眨眼', '请微微点头', '保持不动']
const STEP = 1500
const CIRCUMFERENCE = 2 * Math.PI * 48

/**
 * Simulates the live face check of a phone, and says so on the page: it asks for the same movements without checking
 * them, takes a portrait, and passes it to `close`.
 */
export const LiveCheck = observer(function LiveCheck({
  state,
  close,
}: {
  state: CameraState
  close: (portrait?: Blob) => void
}) {
  const { stream, view, taken } = state
  const [step, setStep] = useState(0)
  const isDone = step === STEPS.length
  useEffect(() => {
    if (!view || isDone) return
    const timer = setTimeout(() => setStep(step + 1), STEP)
    return () => clearTimeout(timer)
  }, [view, step, isDone])
  useEffect(() => {
    if (!isDone) return
    // If no portrait could be taken, the last step is repeated.
    void state.take().then(() => setStep((step) => (state.taken ? step : STEPS.length - 1)))
  }, [isDone, state])
  useEffect(() => {
    if (taken) close(taken)
  }, [taken, close])
  return (
    <div className={styles.page}>
      <FloatingBack onBack={() => close()} />
      <div className={styles.frame}>
        {stream && <CameraView stream={stream} see={state.see} className={styles.view} />}
        <svg viewBox="0 0 100 100" aria-hidden="true">
          <circle cx="50" cy="50" r="48" />
          <circle
            cx="50"
            cy="50"
            r="48"
            strokeDasharray={CIRCUMFERENCE}
            strokeDashoffset={CIRCUMFERENCE * (1 - step / STEPS.length)}
          />
        </svg>
      </div>
      <strong className={styles.step} role="status">
        {view ? (STEPS[step] ?? '正在识别…') : '正在打开相机…'}
      </strong>
      <p className={styles.hint}>请保持光线充足，脸部完整出现在圆圈内</p>
      <p className={styles.mark}>模拟检测：不识别人脸，仅拍摄一张照片</p>
    </div>
  )
})
