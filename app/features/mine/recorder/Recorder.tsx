/*
 * The recording screen behind both the introduction and the greeting page, which differ only in
 * the recorder and the prompts they pass. `take` holds the recording and its playback, `upload`
 * its way to the server. The main button drives the take; the buttons beside it appear once there
 * is a file and either start over or complete the recording.
 */
import { OWN_VOICE } from '@contract/limits'
import { type CSSProperties, type ReactNode, useEffect, useState } from 'react'
import type { ReadingPrompt } from '@/core/tables'
import type { PageProps } from '@/navigation/routeTable'
import type { VoiceTake } from '@/services/media/voiceTake'
import type { VoiceRecorder } from '@/services/mine/voiceRecorder'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useInSight } from '@/ui/shell/useInSight'
import { useRunning } from '@/ui/useRunning'
import styles from './Recorder.module.css'

/** A random index below `count`, but not `present`. */
function otherThan(present: number, count: number): number {
  // Draws from one number fewer and steps over `present`. With count 5 and present 2, draws 0 and
  // 1 stay, while 2 and 3 become 3 and 4. `count` must be at least 2, or the result lies outside
  // the list.
  const next = Math.floor(Math.random() * (count - 1))
  return next < present ? next : next + 1
}

function mainButton({ file, isRecording, isPlaying }: VoiceTake): [icon: string, name: string] {
  // A finished file comes first: from then on the button plays and pauses, and it records again
  // only after the file is gone.
  if (file) return isPlaying ? ['pause', '暂停'] : ['play', '播放']
  return isRecording ? ['stop', '停止录音'] : ['microphone', '开始录音']
}

interface SideProps {
  icon: string
  isOff: boolean
  onTap: () => void
  children: ReactNode
}

/** A button beside the main one, for a finished recording. */
const Side = ({ icon, isOff, onTap, children }: SideProps) => (
  <button type="button" className={styles.side} disabled={isOff} onClick={() => onTap()}>
    <span>
      <Icon name={icon} size={24} />
    </span>
    {children}
  </button>
)

interface Props extends Pick<PageProps, 'close'> {
  recorder: VoiceRecorder
  prompts: readonly ReadingPrompt[]
}

/**
 * Records a voice introduction or greeting of 6 to 30 seconds, and shows a text to read aloud. Closes with "success"
 * when the server has the recording.
 */
export const Recorder = observer(function Recorder({ recorder, prompts, close }: Props) {
  // Drawn in a function so that a new render does not change the prompt while the user reads it.
  const [index, setIndex] = useState(() => otherThan(0, prompts.length))
  const { take, upload, reRecord } = recorder
  // `take.leave` is returned as the cleanup, not called here. It runs when the screen goes away or
  // the recorder gets another take.
  useEffect(() => take.leave, [take])
  // The take is also left when the screen goes out of sight while still mounted, which the cleanup
  // above does not cover.
  useInSight((isInSight) => isInSight || take.leave())
  const [complete] = useRunning(async () => {
    // The page closes only if the recorder reports success; otherwise it stays open with the take.
    if (await recorder.complete()) close('success')
  })
  const [tap] = useRunning(take.tap)
  const { title, value } = prompts[index]!
  const [icon, name] = mainButton(take)
  // The part of the longest length that is used, for the style of the main button: with a limit of
  // 30 seconds, 15000 milliseconds give 0.5.
  const share = take.milliseconds / 1000 / OWN_VOICE.longest
  const isIdle = !take.file && !take.isRecording
  // True only if `upload` exists, which the label of the complete button relies on. The label
  // multiplies by 99, so a progress of 0.5 reads 49% and a full one 99%, not 100%, while the
  // upload still runs.
  const isRunning = upload?.isRunning ?? false
  return (
    <>
      <AppBar title="语音录制" onBack={() => close()} />
      <PageBody className={styles.page}>
        <section className={styles.prompt}>
          <header>
            <h2>{title}</h2>
            <button type="button" onClick={() => setIndex(otherThan(index, prompts.length))}>
              <Icon name="refresh" size={16} />
              换一个
            </button>
          </header>
          <p>{value}</p>
        </section>
        <section className={styles.controls}>
          <p className={isIdle ? undefined : styles.time} role="status">
            {isIdle ? '点击开始朗读或自由发挥' : take.time}
          </p>
          <div className={styles.buttons}>
            {take.file && (
              <Side icon="refresh" isOff={isRunning} onTap={reRecord}>
                重新录制
              </Side>
            )}
            <button
              type="button"
              className={styles.main}
              style={{ '--share': share } as CSSProperties}
              aria-label={name}
              onClick={() => tap()}
            >
              <Icon name={icon} size={32} />
            </button>
            {take.file && (
              <Side icon="check" isOff={isRunning} onTap={complete}>
                {isRunning ? `上传中${Math.floor(upload!.progress * 99)}%` : '完成'}
              </Side>
            )}
          </div>
        </section>
      </PageBody>
    </>
  )
})
