import { expect, test } from 'vitest'
import { limited } from './limitedText'

const family = '👨‍👩‍👧'

// The caret is written as "|".
test.each([
  ['ab|', 3, 'ab|'],
  ['abcd|', 3, 'abc|'],
  [`a${family}cd|`, 3, `a${family}c|`],
  // In a full text, characters that are typed into the middle are dropped, not the last ones.
  ['aXb|cd', 4, 'aX|cd'],
  ['XYZ|abc', 4, 'X|abc'],
  ['X|abcde', 4, '|abcd'],
])('the input %j, of which %i characters fit, becomes %j', (text, most, expected) => {
  const caret = text.indexOf('|')
  expect(limited(text.replace('|', ''), caret, most).join('|')).toBe(expected)
})
