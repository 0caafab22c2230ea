import type { FormEvent } from 'react'
import { cutVisible, visibleLength } from '@contract/text'

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * Cuts a text to `most` visible characters, and returns its parts before and after the caret. The part before the caret
 * is cut first, since the user has just typed there.
 */
export function limited(text: string, caret: number, most: number): [before: string, after: string] {
  const after = cutVisible(text.slice(caret), most)
  return [cutVisible(text.slice(0, caret), most - visibleLength(after)), after]
}

/**
 * Properties for a text field that holds at most `most` visible characters. While an input method is composing a word,
 * the text may be longer. Autocompletion is off: it would show the texts to the next person who uses the browser.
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
