import { expect, test } from 'vitest'
import {
  fixAutoLines,
  formatReal,
  formatScore,
  IdCardCheck,
  markedPieces,
  mobileHide,
  textHideSuffix,
  toShowName,
} from './text'

const family = '👨‍👩‍👧'

test('a line can break after each character, but not within an emoji', () => {
  expect(fixAutoLines(`a${family}b`)).toBe(`a\u200B${family}\u200Bb`)
  expect(fixAutoLines('')).toBe('')
})

// Marked pieces are written in angle brackets here.
test.each([
  ['获得[100金豆]奖励', ['获得 ', '<100金豆 >', '奖励']],
  ['[a][b]', ['<a >', '<b >']],
  ['x[]y[z', ['x ', 'y[z']],
  ['a]b[c]', ['a]b ', '<c >']],
  ['无标记', ['无标记']],
  ['', []],
])('the text %j is split into marked and plain pieces', (text, expected) => {
  const pieces = markedPieces(text).map((piece) => {
    const shown = piece.text.replaceAll('\u200B', '')
    return piece.marked ? `<${shown}>` : shown
  })
  expect(pieces).toEqual(expected)
})

test('a line can break anywhere in marked and plain pieces', () => {
  expect(markedPieces('[ab]cd').map((piece) => piece.text)).toEqual(['a\u200Bb\u200B ', 'c\u200Bd'])
})

test.each([
  ['张三', 1, '张*'],
  ['𠮷田', 1, '𠮷*'],
  ['11010119900307123X', 10, '1101011990********'],
  ['abc', 5, 'ab*'],
  ['a', 1, 'a'],
  ['a', 5, 'a'],
  ['', 1, ''],
])('%j with at most %i visible characters is shown as %j', (text, keepCount, hidden) => {
  expect(textHideSuffix(text, keepCount)).toBe(hidden)
})

test.each([
  ['', ''],
  ['夏', '*夏'],
  ['小鹿', '*鹿'],
  ['橘子海', '*子海'],
  ['何以安静', '**安静'],
  ['👩‍👩‍👧星星', '*星星'],
])('the name %j is shown as %j', (name, shown) => {
  expect(toShowName(name)).toBe(shown)
})

test.each([
  ['13812345678', '138****5678'],
  ['+8613812345678', '+86****2345678'],
  ['123456', '123456'],
])('the phone number %s is shown as %s', (mobile, hidden) => {
  expect(mobileHide(mobile)).toBe(hidden)
})

test.each([
  ['110101900307123', true],
  ['110101199003071234', true],
  ['11010119900307123x', true],
  ['11010119900307123Y', false],
  ['1101019003071234', false],
  ['11010119900307123X\n', false],
])('the identity number %j is valid: %j', (text, valid) => {
  expect(IdCardCheck(text)).toBe(valid)
})

test('ten points are shown as 1.0, and other numbers with at least one decimal place', () => {
  expect([0, 125].map(formatScore)).toEqual(['0.0', '12.5'])
  expect([5, 5.25, -3, 1e21].map(formatReal)).toEqual(['5.0', '5.25', '-3.0', '1e+21'])
})
