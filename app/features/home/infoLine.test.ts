import { expect, test } from 'vitest'
import { infoLine } from './infoLine'

test.each([
  ['杭州', 32, '杭州 | 172cm'],
  ['杭州', 0, '杭州'],
  ['', 32, '172cm'],
  ['', 0, ''],
])('city "%s" and height %i read "%s"', (city, height, line) => {
  expect(infoLine({ city, height })).toBe(line)
})
