import type { SignItem } from '@contract/records/tasks'
import { expect, test } from 'vitest'
import { weekOf } from './signTaskData'

const days = (count: number) => Array.from({ length: count }, (_, day) => ({ mark: day + 1 }) as SignItem)

test.each([
  [0, 14, 1, 7],
  [6, 14, 1, 7],
  [7, 14, 8, 14],
  [9, 14, 8, 14],
  [28, 30, 29, 30],
  // After the last day no later week exists.
  [14, 14, 8, 14],
  [7, 7, 1, 7],
])('with %i of %i days signed the card shows days %i to %i', (step, count, first, last) => {
  const marks = weekOf({ content: days(count), step }).map(({ mark }) => mark)
  expect([marks[0], marks.at(-1), marks.length]).toEqual([first, last, last - first + 1])
})
