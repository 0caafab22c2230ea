import { expect, test } from 'vitest'
import { hexColour } from './colour'

test.each([
  ['#ff6082', '#FF6082FF'],
  ['FF6082', '#FF6082FF'],
  ['#80FF6082', '#FF608280'],
  ['#FFF', null],
  ['red;x:y', null],
  ['', null],
])('the colour %j is read as %j', (text, colour) => {
  expect(hexColour(text)).toBe(colour)
})
