import type { KeyboardEvent, RefObject } from 'react'
import { fits } from '@contract/text'
import type { ChatInput } from '@/services/chat/chatInput'
import { GrowingField } from '@/ui/GrowingField'
import { observer } from '@/ui/observer'
import styles from './TextField.module.css'

/**
 * The most characters that the user can type. There is no limit while the text is already longer, for example because
 * refused texts have come back into the field.
 */
const LONGEST = 100

interface Props {
  input: ChatInput
  field: RefObject<HTMLTextAreaElement | null>
  onFocus: () => void
}

/** Where the text is written. */
export const TextField = observer(function TextField({ input, field, onFocus }: Props) {
  const press = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' || !(event.ctrlKey || event.metaKey) || event.nativeEvent.isComposing) return
    event.preventDefault()
    void input.sendChat()
  }
  return (
    <GrowingField
      field={field}
      className={styles.field!}
      placeholder="对TA说点什么吧"
      longest={fits(input.settledText, LONGEST) ? LONGEST : Infinity}
      value={input.text}
      onText={input.write}
      onKeyDown={press}
      onFocus={onFocus}
    />
  )
})
