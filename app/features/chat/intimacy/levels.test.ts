import type { IntimacyConfigItem } from '@contract/records/chat'
import { expect, test } from 'vitest'
import { currentLevel, growthRate } from './levels'

const levels = [0, 10, 30].map((exp, index) => ({ level: index + 1, exp }) as IntimacyConfigItem)
const rules = [
  { coin: 5, intimacy: 0.5 },
  { coin: 20, intimacy: 0.2 },
]

test.each([
  [-1, 0, 0],
  [4.99, 1, 0],
  [10, 2, 0.5],
  [29.99, 2, 0.2],
  [500, 3, 0.2],
])('at %f°C a pair is on level %i and gains %f a coin', (intimacy, level, rate) => {
  expect([currentLevel(levels, intimacy), growthRate(rules, intimacy)]).toEqual([level, rate])
})
