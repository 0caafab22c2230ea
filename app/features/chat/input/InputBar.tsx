import { type MouseEvent, useEffect, useRef } from 'react'
import { doors } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { useIsOnTop } from '@/ui/shell/useLayer'
import { eraseIn, typeInto } from '@/ui/typeInto'
import { useRunning } from '@/ui/useRunning'
import type { ChatPageState } from '../chatPageState'
import { EmojiPanel } from './EmojiPanel'
import { commonWords, InputActions } from './InputActions'
import styles from './InputBar.module.css'
import { QuickTexts } from './QuickTexts'
import { TextField } from './TextField'
import { VoiceButton } from './VoiceButton'

/** Keeps the focus in the text field when the button is tapped, so that the keyboard stays open. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

/** Where the user writes, speaks and chooses what to send. */
export const InputBar = observer(function InputBar({ page }: { page: ChatPageState }) {
  const { input, isEmojiOpen, isVoiceMode } = page
  const isOnTop = useIsOnTop()
  const field = useRef<HTMLTextAreaElement>(null)
  const focus = () => field.current?.focus({ preventScroll: true })
  const blur = () => field.current?.blur()

  useEffect(() => {
    preload(commonWords, doors.gifts)
    void input.start().then(() => input.text && focus())
    return input.dispose
  }, [input])

  // Shows the text field when a notice has put a text into it, if the user is on this page.
  useEffect(() => {
    if (input.filled === 0 || !isOnTop()) return
    page.showTextField()
    void Promise.resolve().then(focus)
  }, [input.filled, page, isOnTop])

  const [switchVoice] = useRunning(async () => {
    const wasVoiceMode = page.isVoiceMode
    await page.switchVoice()
    if (wasVoiceMode) focus()
  })
  const switchEmoji = () => {
    page.switchEmoji()
    if (page.isEmojiOpen) blur()
    else focus()
  }

  return (
    <footer className={styles.bar}>
      {input.showsQuickTexts && <QuickTexts input={input} />}
      <div className={styles.line}>
        <button
          type="button"
          className={styles.switch}
          aria-label={isVoiceMode ? '键盘' : '语音'}
          onClick={() => switchVoice()}
        >
          <Icon name={isVoiceMode ? 'keyboard' : 'voice'} size={26} />
        </button>
        {isVoiceMode ? (
          <VoiceButton input={input} />
        ) : (
          <TextField input={input} field={field} onFocus={page.hidePanels} />
        )}
        <button
          type="button"
          className={styles.switch}
          aria-label={isEmojiOpen ? '键盘' : '表情'}
          onClick={switchEmoji}
        >
          <Icon name={isEmojiOpen ? 'keyboard' : 'emoji'} size={26} />
        </button>
        {!isVoiceMode && (
          <button
            type="button"
            className={cx(styles.send, input.text === '' && styles.gone)}
            onMouseDown={keepFocus}
            onClick={() => void input.sendChat()}
          >
            发送
          </button>
        )}
      </div>
      <InputActions page={page} onLeave={blur} />
      <EmojiPanel
        input={input}
        insert={(emoji) => typeInto(field.current!, emoji)}
        erase={() => eraseIn(field.current!)}
        isOpen={isEmojiOpen}
      />
    </footer>
  )
})
