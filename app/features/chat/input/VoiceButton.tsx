import { type PointerEvent, useEffect, useRef, useState } from 'react'
import type { ChatInput } from '@/services/chat/chatInput'
import { VoiceInput } from '@/services/chat/voiceInput'
import { cx } from '@/ui/cx'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useInSight } from '@/ui/shell/useInSight'
import { ignoreRelease } from '@/ui/useLongPress'
import styles from './VoiceButton.module.css'

/** Milliseconds that a finger has to rest on the button before the recording starts. */
const HELD = 200
/** Px from the upper edge of the button, on a 375 px wide screen. Letting go further away cancels the recording. */
const AWAY = 120

const remInPx = () => Number.parseFloat(getComputedStyle(document.documentElement).fontSize)

/** The hints in the middle of the screen during a recording. */
const Tips = observer(function Tips({ voice }: { voice: VoiceInput }) {
  const { isAway, level, showsCountdown, secondsLeft } = voice
  return (
    <div className={styles.overlay} role="status">
      <div className={styles.tips}>
        <div className={styles.pictures}>
          <img src={picture(isAway ? 'chat/voice_cancel' : 'chat/voice_recording')} alt="" />
          {!isAway && (
            <img
              className={styles.level}
              src={picture('chat/voice_volume_total')}
              style={{ clipPath: `inset(${(1 - level) * 100}% 0 0)` }}
              alt=""
            />
          )}
        </div>
        {isAway ? '松开取消' : '手指上滑，取消发送'}
        {showsCountdown && <b>{secondsLeft}s后将停止录音..</b>}
      </div>
    </div>
  )
})

/** Records while the button is held, and sends the recording when it is released. */
export const VoiceButton = observer(function VoiceButton({ input }: { input: ChatInput }) {
  const [voice] = useState(() => new VoiceInput((file, seconds) => void input.sendVoice(file, seconds)))
  const rest = useRef(0)
  const end = (finish: () => void) => () => {
    clearTimeout(rest.current)
    finish()
  }
  const cancel = end(voice.cancel)
  // A call or another page that covers the chat cancels the recording: the user is no longer speaking to this peer.
  useInSight((isInSight) => isInSight || cancel())
  useEffect(
    () => () => {
      clearTimeout(rest.current)
      voice.cancel()
    },
    [voice],
  )
  const touch = ({ currentTarget, pointerId, button }: PointerEvent<HTMLElement>) => {
    if (button !== 0) return
    currentTarget.setPointerCapture(pointerId)
    void voice.touch()
    rest.current = window.setTimeout(() => {
      ignoreRelease()
      void voice.press()
    }, HELD)
  }
  const move = ({ currentTarget, clientY }: PointerEvent) => {
    const way = Math.abs(clientY - currentTarget.getBoundingClientRect().top)
    voice.slide(way > (AWAY / 100) * remInPx())
  }
  return (
    <>
      <button
        type="button"
        className={cx(styles.button, voice.isPressed && styles.pressed)}
        onPointerDown={touch}
        onPointerMove={move}
        onPointerUp={end(voice.release)}
        onPointerCancel={cancel}
        onLostPointerCapture={cancel}
        onContextMenu={(event) => event.preventDefault()}
      >
        按住说话
      </button>
      {voice.recording && <Tips voice={voice} />}
    </>
  )
})
