/*
 * Checks the text of a profile row for stored, missing and out-of-range values, and that it agrees
 * with the separate functions for height and weight.
 */
import { expect, test } from 'vitest'
import { heightText, weightText } from '@/core/bodySize'
import { BaseInfoDataList, valueText } from './baseInfo'

const field = (key: string) => BaseInfoDataList.find((field) => field.key === key)!

// Choices count from 1: height 35 is the option at index 34, and 141 + 34 gives 175. Weight 86
// lies one past the last option.
test.each([
  ['height', 35, '175cm'],
  ['height', 1, '141cm'],
  ['height', 100, '240cm'],
  ['height', 0, '未设置'],
  ['weight', 25, '60kg'],
  ['weight', 85, '120kg'],
  ['weight', 86, '未设置'],
  ['work', 17, '其它职业'],
  ['income', 0, '未设置'],
  ['birthday', null, '未设置'],
  ['birthday', '1995-03-07', '1995-03-07'],
  ['city', '', '未设置'],
  ['nickname', '', ''],
  ['intro', null, '未设置'],
])('%s %j is shown as "%s"', (key, value, text) => expect(valueText(field(key), value)).toBe(text))

test('others see the height and weight that the user has chosen', () => {
  for (const [key, read] of [
    ['height', heightText],
    ['weight', weightText],
  ] as const) {
    const data = field(key)
    const count = data.by === 'choice' ? data.picker.options.length : 0
    // Starts at 1 because 0 means not set, and includes `count`, the position of the last option.
    for (let stored = 1; stored <= count; stored++) expect(read(stored)).toBe(valueText(data, stored))
  }
})
