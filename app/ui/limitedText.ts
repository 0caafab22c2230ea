import type { FormEvent } from 'react'
import { cutVisible } from '@/core/text'

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * What a text field needs to hold no more than so many visible characters. Text that an input method is still composing
 * is cut when it is done.
 */
export function limitedText(most: number, onText: (text: string) => void) {
  const take = (event: FormEvent<Field>) => {
    const field = event.currentTarget
    const { value, selectionEnd: caret } = field
    const isComposing = (event.nativeEvent as InputEvent).isComposing
    const text = isComposing ? value : cutVisible(value, most)
    if (text !== value) {
      field.value = text
      field.setSelectionRange(caret, caret)
    }
    onText(text)
  }
  return { onInput: take, onCompositionEnd: take }
}
