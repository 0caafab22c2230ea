import { expect, test } from 'vitest'
import { GUESS, RowHeights } from './rowHeights'

const rows = ['a', 'b', 'c', 'd'].map((msg_id) => ({ msg_id }))
const heights = new RowHeights()
heights.set('d', 100)
heights.set('c', 40)

test.each([
  [0, 3, 0],
  [99, 3, 0],
  [100, 2, 100],
  [140 + GUESS, 0, 140 + GUESS],
  [5000, 0, 140 + GUESS],
])('%i px above the end of the list is row %i, with %i px of rows below it', (distance, index, below) => {
  expect(heights.at(rows, distance)).toEqual({ index, below })
  expect(heights.below(rows, rows[index]!.msg_id)).toBe(below)
})

test('a row that is not in the list has no place', () => {
  expect(heights.below(rows, 'x')).toBeNull()
})
