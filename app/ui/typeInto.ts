import { cutVisible, visibleLength } from '@contract/text'

type Field = HTMLTextAreaElement | HTMLInputElement

const replace = (field: Field, from: number, to: number, text: string) => {
  field.setRangeText(text, from, to, 'end')
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/** Puts a text where the caret is, as if it had been typed. */
export const typeInto = (field: Field, text: string): void =>
  replace(field, field.selectionStart!, field.selectionEnd!, text)

/** Deletes the selected text, or the character before the caret if nothing is selected. */
export function eraseIn(field: Field): void {
  const { value, selectionStart: start, selectionEnd: end } = field
  const before = value.slice(0, start!)
  const from = start === end ? cutVisible(before, visibleLength(before) - 1).length : start!
  if (from < end!) replace(field, from, end!, '')
}
