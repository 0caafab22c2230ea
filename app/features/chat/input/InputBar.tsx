import { FEMALE } from '@contract/codes'
import { type MouseEvent, useEffect, useRef } from 'react'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Door } from '@/navigation/door'
import { doors, Popup } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import { present } from '@/navigation/present'
import { ChatSetting } from '@/services/chat/chatSetting'
import { tellFailure } from '@/services/tellFailure'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { RockAni } from '@/ui/RockAni'
import { useIsOnTop } from '@/ui/shell/useLayer'
import { eraseIn, typeInto } from '@/ui/typeInto'
import { useRunning } from '@/ui/useRunning'
import { callPeer } from '../callPeer'
import type { ChatPageState } from '../chatPageState'
import { EmojiPanel } from './EmojiPanel'
import styles from './InputBar.module.css'
import { QuickTexts } from './QuickTexts'
import { TextField } from './TextField'
import { VoiceButton } from './VoiceButton'

const commonWords = new Door(() => import('./CommonWords'))

/** A tap there leaves the keyboard as it is. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

/** Where the user writes, speaks and chooses what to send. */
export const InputBar = observer(function InputBar({ page }: { page: ChatPageState }) {
  const { room, input, isEmojiOpen, isVoiceMode } = page
  const isOnTop = useIsOnTop()
  const field = useRef<HTMLTextAreaElement>(null)
  const focus = () => field.current?.focus({ preventScroll: true })
  const blur = () => field.current?.blur()

  useEffect(() => {
    preload(commonWords, doors.gifts)
    void input.start().then(() => input.text && focus())
    return input.dispose
  }, [input])

  // A notice has filled the field of the page that the user looks at.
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
  const [openCommonWord] = useRunning(async () => {
    blur()
    try {
      await ChatSetting.commonWords.get()
      await present(commonWords, { input }, { look: 'sheet' })
    } catch (error) {
      tellFailure(error)
    }
  })
  const [openCall] = useRunning(() => {
    blur()
    return callPeer(room, 'chat')
  })
  const [openGift] = useRunning(() => {
    blur()
    return Popup.showGiftBS({ userId: room.userId, avatar: room.peer.avatar }, 'CHATDIALOG')
  })
  const [openPic] = useRunning(() => {
    blur()
    return input.openPic()
  })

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
      <div className={styles.actions}>
        <button type="button" aria-label="常用语" onClick={() => openCommonWord()}>
          <Icon name="common_words" size={24} />
        </button>
        {!room.isServicePair && (
          <button type="button" aria-label="话题" onClick={() => void input.sendSubject()}>
            <Icon name="topic" size={24} />
          </button>
        )}
        <button type="button" aria-label="礼物" onClick={() => openGift()}>
          <img src={picture('chat/gift')} alt="" />
        </button>
        {!SystemConfig.isAuditMode && (
          <button type="button" className={styles.call} aria-label="通话" onClick={() => openCall()}>
            <RockAni>
              <img src={picture('call/video_voice')} alt="" />
            </RockAni>
            {Global.sex !== FEMALE && UserModel.haveFreeCallVideo && <small>免费</small>}
          </button>
        )}
        <button type="button" aria-label="图片" onClick={() => openPic()}>
          <Icon name="image" size={24} />
        </button>
      </div>
      <EmojiPanel
        input={input}
        insert={(emoji) => typeInto(field.current!, emoji)}
        erase={() => eraseIn(field.current!)}
        isOpen={isEmojiOpen}
      />
    </footer>
  )
})
