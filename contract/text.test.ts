import { expect, test } from 'vitest'
import { cutVisible, fits, graphemes, visibleLength } from './text'

const couple = '👩🏻‍❤️‍💋‍👨🏿'
const marked = (marks: number) => `a${'\u0301'.repeat(marks)}`

test('an emoji or an accented letter counts as one character', () => {
  expect(graphemes(`a${couple}é`)).toHaveLength(3)
  expect(visibleLength(`a${couple}é`)).toBe(3)
})

test.each<[string, string, number, string]>([
  ['an empty text fits', '', 0, ''],
  ['a text of the allowed length fits', 'abc', 3, 'abc'],
  ['one character too many is cut off', 'abcd', 3, 'abc'],
  ['a text of the allowed number of long emoji fits', couple.repeat(64), 64, couple.repeat(64)],
  ['one long emoji too many is cut off', couple.repeat(65), 64, couple.repeat(64)],
  ['a letter with many marks counts as one character', `${marked(19)}b`, 2, `${marked(19)}b`],
  ['a letter with more marks counts as two characters', `${marked(20)}b`, 2, marked(20)],
  ['a letter with so many marks that it would block the app is cut off', marked(400_000), 6, ''],
  ['a text so long that it would block the server is cut off', '长'.repeat(500_000), 64, '长'.repeat(64)],
])('%s', (_, text, most, expected) => {
  expect(cutVisible(text, most)).toBe(expected)
  expect(fits(text, most)).toBe(text === expected)
})
