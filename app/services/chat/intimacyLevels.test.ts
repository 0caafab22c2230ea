import type { IntimacyConfigItem } from '@contract/records/chat'
import { expect, test } from 'vitest'
import { currentLevel, growthRate, levelName, missingTo } from './intimacyLevels'

const levels = [0, 10, 30].map((exp, index) => ({ level: index + 1, exp }) as IntimacyConfigItem)
const rules = [
  { coin: 5, intimacy: 0.5 },
  { coin: 20, intimacy: 0.2 },
]

test.each([
  [-1, 0, 0, '1.00°C'],
  [4.99, 1, 0, '5.01°C'],
  [10, 2, 0.5, '20.00°C'],
  [29.99, 2, 0.2, '0.01°C'],
  [500, 3, 0.2, undefined],
])(
  'at %f°C, a pair is on level %i, gains %f°C for a coin, and lacks %s to the next level',
  (intimacy, level, rate, missing) => {
    const current = currentLevel(levels, intimacy)
    const next = levels[current]
    expect([current, growthRate(rules, intimacy), next && missingTo(next.exp, intimacy)]).toEqual([
      level,
      rate,
      missing,
    ])
  },
)

test.each([
  [-1, '相识是缘'],
  [9.9, '一'],
  [10, '二'],
  [99, '三'],
])('the level at %f°C is called %s', (intimacy, name) => {
  const levels = [0, 10, 50].map((exp, index) => ({ exp, label: '一二三'[index]! }))
  expect(levelName(levels as IntimacyConfigItem[], intimacy)).toBe(name)
})
