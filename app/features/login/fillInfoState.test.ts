import { FEMALE } from '@contract/codes'
import { expect, test, vi } from 'vitest'
import { Net } from '@/services/net'
import { FillInfoState } from './fillInfoState'

test.each([
  ['fills the empty field', () => {}, '晚风'],
  [
    'does not replace what the user has typed meanwhile',
    (state: FillInfoState) => (state.nickname = '小李'),
    '小李',
  ],
  ['is not given to a woman', (state: FillInfoState) => state.selectSex(FEMALE), ''],
])('a suggested nickname %s', async (_, meanwhile, expected) => {
  vi.spyOn(Net, 'userNickname').mockResolvedValue({ nickname: '晚风', id: 7 })
  const state = new FillInfoState()
  const suggested = state.randomNickname()
  meanwhile(state)
  await suggested
  expect(state.nickname).toBe(expected)
})
