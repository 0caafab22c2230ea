import { type MouseEvent, useLayoutEffect, useState } from 'react'
import { layers } from '@/navigation/layers'
import type { ChatInput } from '@/services/chat/chatInput'
import { Stickers } from '@/services/chat/stickers'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { useShield } from '@/ui/shell/useShield'
import { useRunning } from '@/ui/useRunning'
import { emojiData } from './emojiData'
import styles from './EmojiPanel.module.css'

interface Props {
  input: ChatInput
  /** Puts an emoji where the caret is. */
  insert: (emoji: string) => void
  /** Deletes the selected text, or the character before the caret. */
  erase: () => void
}

const BUILT_IN = 0

const Emoji = observer(function Emoji({ input, insert, erase }: Props) {
  const choose = ({ target }: MouseEvent) => {
    const emoji = (target as HTMLElement).closest('button')?.textContent
    if (emoji) insert(emoji)
  }
  return (
    <>
      <div className={styles.emoji} onClick={choose}>
        {emojiData.map((emoji) => (
          <button key={emoji} type="button">
            {emoji}
          </button>
        ))}
      </div>
      <div className={styles.keys}>
        <button type="button" aria-label="删除" disabled={input.text === ''} onClick={() => erase()}>
          <Icon name="backspace" size={22} />
        </button>
        <button
          type="button"
          className={styles.send}
          disabled={input.text === ''}
          onClick={() => void input.sendChat()}
        >
          发送
        </button>
      </div>
    </>
  )
})

/** A button that sends a sticker. The sticker is pale while it is being sent. */
function Sticker({ icon, send }: { icon: string; send: () => Promise<void> }) {
  const [tap, isSending] = useRunning(send)
  return (
    <button type="button" className={cx(isSending && styles.sending)} onClick={() => tap()}>
      <KivImg url={icon} hideLoading />
    </button>
  )
}

interface PacksProps extends Props {
  index: number
  show: (index: number) => void
}

const Packs = observer(function Packs({ index, show, ...props }: PacksProps) {
  const stickerPacks = Stickers.packs.value ?? []
  const pack = stickerPacks[index - 1]
  return (
    <div className={styles.content}>
      <div className={styles.tabs} role="tablist">
        {[null, ...stickerPacks].map((tab, at) => (
          <button
            key={tab?.type ?? 'emoji'}
            type="button"
            role="tab"
            aria-selected={at === index}
            aria-label={tab ? `表情包${at}` : '表情'}
            onClick={() => show(at)}
          >
            {tab ? <KivImg url={tab.title} width={28} height={28} hideLoading /> : emojiData[0]}
          </button>
        ))}
      </div>
      {pack ? (
        <div key={index} className={styles.stickers}>
          {pack.list.map(({ id, icon }) => (
            <Sticker key={id} icon={icon} send={() => props.input.sendSticker(id)} />
          ))}
        </div>
      ) : (
        <Emoji {...props} />
      )}
    </div>
  )
})

/** Takes the place of the keyboard under the input bar. */
export const EmojiPanel = observer(function EmojiPanel({ isOpen, ...props }: Props & { isOpen: boolean }) {
  const [index, show] = useState(BUILT_IN)
  useShield(isOpen)
  useLayoutEffect(() => {
    layers.isPanelOpen = isOpen
    return () => void (layers.isPanelOpen = false)
  }, [isOpen])
  return (
    <div className={cx(styles.panel, isOpen && styles.open)}>
      {isOpen && <Packs index={index} show={show} {...props} />}
    </div>
  )
})
