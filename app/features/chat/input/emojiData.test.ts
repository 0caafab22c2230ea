import { expect, test } from 'vitest'
import { emojiData } from './emojiData'

test('the pack holds 131 different emoji', () => {
  expect(new Set(emojiData).size).toBe(131)
  expect([emojiData[0], emojiData.at(-1)]).toEqual(['😁', '🆕'])
})
