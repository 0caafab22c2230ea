import { expect, test } from 'vitest'
import { PersonInformation, System } from './tables'

test('offers every weight and height of its range', () => {
  const { weight, height } = PersonInformation
  expect([weight.length, weight[0], weight.at(-1)]).toEqual([86, '35', '120'])
  expect([height.length, height[0], height.at(-1)]).toEqual([101, '140', '240'])
})

test('has a passage of two to five lines for each reading prompt', () => {
  for (const prompts of [System.VOICE_TEXT, System.SAY_HELLO_VOICE_TEXT]) {
    expect(prompts).toHaveLength(8)
    for (const { value } of prompts) expect(value).toMatch(/^.+(\n.+){1,4}$/)
  }
  expect(System.SAY_HELLO_VOICE_TEXT[7].value).toBe(System.VOICE_TEXT[0].value)
})
