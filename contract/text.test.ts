import { expect, test } from 'vitest'
import { cutVisible, fits, graphemes, visibleLength } from './text'

const couple = '👩🏻‍❤️‍💋‍👨🏿'
const marked = (marks: number) => `a${'\u0301'.repeat(marks)}`

test('counts characters as a reader sees them', () => {
  expect(graphemes(`a${couple}é`)).toHaveLength(3)
  expect(visibleLength(`a${couple}é`)).toBe(3)
})

test.each<[string, string, number, string]>([
  ['nothing', '', 0, ''],
  ['a full text', 'abc', 3, 'abc'],
  ['one more', 'abcd', 3, 'abc'],
  ['the longest emoji', couple.repeat(64), 64, couple.repeat(64)],
  ['one more of them', couple.repeat(65), 64, couple.repeat(64)],
  ['a letter with many marks', `${marked(19)}b`, 2, `${marked(19)}b`],
  ['a letter with more than one character has room for', `${marked(20)}b`, 2, marked(20)],
  ['a letter that would stop the window', marked(400_000), 6, ''],
  ['a text that would stop the server', '长'.repeat(500_000), 64, '长'.repeat(64)],
])('%s is cut to what fits', (_, text, most, expected) => {
  expect(cutVisible(text, most)).toBe(expected)
  expect(fits(text, most)).toBe(text === expected)
})
