import { expect, test } from 'vitest'
import { System } from './tables'

test('each text that users read aloud for a recording has two to five lines', () => {
  for (const prompts of [System.VOICE_TEXT, System.SAY_HELLO_VOICE_TEXT]) {
    expect(prompts).toHaveLength(8)
    for (const { value } of prompts) expect(value).toMatch(/^.+(\n.+){1,4}$/)
  }
  expect(System.SAY_HELLO_VOICE_TEXT[7].value).toBe(System.VOICE_TEXT[0].value)
})
