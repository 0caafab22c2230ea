import { expect, test } from 'vitest'
import { roomFlg } from './room'

test('names a chat room alike from both sides', () => {
  expect([roomFlg(25, 100), roomFlg(100, 25)]).toEqual(['100_25', '100_25'])
})
