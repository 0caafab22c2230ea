import { LONGEST_COMMENT } from '@contract/limits'
import { type MouseEvent, useEffect, useRef } from 'react'
import type { CommentBar } from '@/services/feed/commentBar'
import { cx } from '@/ui/cx'
import { GrowingField } from '@/ui/GrowingField'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { useBackKey } from '@/ui/shell/useLayer'
import { useShield } from '@/ui/shell/useShield'
import { eraseIn, typeInto } from '@/ui/typeInto'
import { KivEmojiView } from './KivEmojiView'
import styles from './SocialCommentComp.module.css'

/** Keeps the focus in the text field when the button is tapped, so that the keyboard stays open. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

/** Where comments and answers are written. */
export const SocialCommentComp = observer(function SocialCommentComp({ bar }: { bar: CommentBar }) {
  const field = useRef<HTMLTextAreaElement>(null)
  const { text, chosen, isEmojiOpen } = bar
  useShield(isEmojiOpen)
  useBackKey(() => {
    if (!isEmojiOpen) return false
    bar.showEmoji(false)
    return true
  })
  useEffect(() => {
    if (chosen !== 0 && !bar.isEmojiOpen) field.current?.focus()
  }, [bar, chosen])

  const send = () => {
    field.current?.blur()
    void bar.send()
  }
  const switchEmoji = () => {
    bar.showEmoji(!isEmojiOpen)
    if (isEmojiOpen) field.current?.focus()
    else field.current?.blur()
  }
  return (
    <footer className={styles.bar}>
      <div className={styles.line}>
        <GrowingField
          field={field}
          className={cx(styles.field, bar.isSending && styles.sending)}
          placeholder={bar.hint}
          longest={LONGEST_COMMENT}
          value={text}
          onText={bar.write}
          onFocus={() => bar.showEmoji(false)}
        />
        <button
          type="button"
          className={styles.switch}
          aria-label={isEmojiOpen ? '键盘' : '表情'}
          onClick={switchEmoji}
        >
          <Icon name={isEmojiOpen ? 'keyboard' : 'emoji'} size={24} />
        </button>
        <button
          type="button"
          className={cx(styles.send, text === '' && styles.gone)}
          disabled={bar.isSending}
          onMouseDown={keepFocus}
          // After the first tap of a double tap, the field may be empty. The second tap must not warn about that.
          onClick={text === '' ? undefined : send}
        >
          发布
        </button>
      </div>
      {isEmojiOpen && (
        <div className={styles.panel}>
          <KivEmojiView onSelect={(emoji) => typeInto(field.current!, emoji)} />
          <div className={styles.keys}>
            <button type="button" aria-label="删除" onClick={() => eraseIn(field.current!)}>
              <Icon name="backspace" size={22} />
            </button>
            <button type="button" className={styles.key} disabled={bar.isSending} onClick={send}>
              发送
            </button>
          </div>
        </div>
      )}
    </footer>
  )
})
