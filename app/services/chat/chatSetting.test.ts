import { expect, test } from 'vitest'
import { levelName } from './chatSetting'

test.each([
  [-1, '相识是缘'],
  [9.9, '一'],
  [10, '二'],
  [99, '三'],
])('the level of %f is %s', (intimacy, name) => {
  const levels = [0, 10, 50].map((exp, index) => ({ exp, label: '一二三'[index]! }))
  expect(levelName(levels as Parameters<typeof levelName>[0], intimacy)).toBe(name)
})
