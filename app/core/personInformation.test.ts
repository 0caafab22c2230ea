import { expect, test } from 'vitest'
import { PersonInformation } from './personInformation'

test('users can choose a weight from 35 to 120 kg and a height from 140 to 240 cm', () => {
  const { weight, height } = PersonInformation
  expect([weight.length, weight[0], weight.at(-1)]).toEqual([86, '35', '120'])
  expect([height.length, height[0], height.at(-1)]).toEqual([101, '140', '240'])
})
