import { observer } from 'mobx-react-lite'
import type { KeyboardEvent, RefObject } from 'react'
import type { ChatInput } from '@/services/chat/chatInput'
import { limitedText } from '@/ui/limitedText'
import styles from './TextField.module.css'

const LONGEST = 100

interface Props {
  input: ChatInput
  field: RefObject<HTMLTextAreaElement | null>
  onFocus: () => void
}

/** Where the text is written. It grows with it, up to four lines. */
export const TextField = observer(function TextField({ input, field, onFocus }: Props) {
  const press = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' || !(event.ctrlKey || event.metaKey) || event.nativeEvent.isComposing) return
    event.preventDefault()
    void input.sendChat()
  }
  return (
    <label className={styles.field} data-text={input.text}>
      <textarea
        ref={field}
        rows={1}
        placeholder="对TA说点什么吧"
        value={input.text}
        {...limitedText(LONGEST, (text) => (input.text = text))}
        onKeyDown={press}
        onFocus={onFocus}
      />
    </label>
  )
})
