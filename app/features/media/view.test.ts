import { expect, test } from 'vitest'
import { AT_REST, bounded, fitted, zoomed } from './view'

const frame = { width: 400, height: 800 }

test.each([
  ['wide', { width: 2000, height: 1000 }, { width: 400, height: 200 }],
  ['tall', { width: 100, height: 400 }, { width: 200, height: 800 }],
])('a %s picture is made to fit the frame', (_, picture, size) => {
  expect(fitted(picture, frame)).toEqual(size)
})

test('zooming in and out keeps the point under the finger in its place', () => {
  const point = { x: 100, y: -50 }
  const near = zoomed(AT_REST, 2, point)
  expect(near).toEqual({ scale: 2, x: -100, y: 50 })
  expect(zoomed(near, 1, point)).toEqual(AT_REST)
})

test.each([
  ['a picture that is not enlarged stays in the middle', { scale: 1, x: 30, y: -70 }, AT_REST],
  [
    'an enlarged picture can be moved only up to its own edge',
    { scale: 3, x: 900, y: 10 },
    { scale: 3, x: 400, y: 0 },
  ],
  [
    'a picture that is moved less far stays there',
    { scale: 5, x: -300, y: 90 },
    { scale: 5, x: -300, y: 90 },
  ],
])('%s', (_, view, expected) => {
  expect(bounded(view, { width: 400, height: 200 }, frame)).toEqual(expected)
})
