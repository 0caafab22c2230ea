import type { FormEvent } from 'react'
import { cutVisible, visibleLength } from '@contract/text'

type Field = HTMLInputElement | HTMLTextAreaElement

/** The two sides of the caret. What is too much goes where it came in, in front of the caret. */
export function limited(text: string, caret: number, most: number): [before: string, after: string] {
  const after = cutVisible(text.slice(caret), most)
  return [cutVisible(text.slice(0, caret), most - visibleLength(after)), after]
}

/**
 * What a text field needs to hold no more than so many visible characters. Text that an input method is still composing
 * is cut when it is done. The browser keeps nothing of it for the next one who uses the window.
 */
export function limitedText(most: number, onText: (text: string, isComposing: boolean) => void) {
  const take = (event: FormEvent<Field>) => {
    const field = event.currentTarget
    const { value, selectionEnd } = field
    const isComposing = (event.nativeEvent as InputEvent).isComposing ?? false
    const [before, after] = isComposing ? [value, ''] : limited(value, selectionEnd ?? value.length, most)
    if (before + after !== value) {
      field.value = before + after
      field.setSelectionRange(before.length, before.length)
    }
    onText(before + after, isComposing)
  }
  return { autoComplete: 'off', onInput: take, onCompositionEnd: take }
}
