import { expect, test } from 'vitest'
import { limited } from './limitedText'

const family = '👨‍👩‍👧'

// The caret is written as "|".
test.each([
  ['ab|', 3, 'ab|'],
  ['abcd|', 3, 'abc|'],
  [`a${family}cd|`, 3, `a${family}c|`],
  // If the text gets too long, the characters just typed before the caret are dropped, not those at the end.
  ['aXb|cd', 4, 'aX|cd'],
  ['XYZ|abc', 4, 'X|abc'],
  // A text that was already too long is cut at the end, too.
  ['X|abcde', 4, '|abcd'],
])('the input %j, of which %i characters fit, becomes %j', (text, most, expected) => {
  const caret = text.indexOf('|')
  expect(limited(text.replace('|', ''), caret, most).join('|')).toBe(expected)
})
