import { expect, test } from 'vitest'
import { roomFlg } from './room'

test('both sides of a chat get the same room name', () => {
  expect([roomFlg(25, 100), roomFlg(100, 25)]).toEqual(['100_25', '100_25'])
})
