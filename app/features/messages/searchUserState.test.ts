import type { SearchUserInfo } from '@contract/records/otherUser'
import { expect, test, vi } from 'vitest'
import { layers } from '@/navigation/layers'
import { Toast } from '@/navigation/toast'
import { Net } from '@/services/net'
import { SearchUserState } from './searchUserState'

vi.mock('@/navigation/toast', () => ({ Toast: { show: vi.fn() } }))
vi.mock('@/services/net', () => ({ Net: { searchUser: vi.fn(), getChatDialogInfo: vi.fn() } }))

const finds = (...ids: number[]) =>
  vi
    .mocked(Net.searchUser)
    .mockResolvedValue({ last_id: 0, list: ids.map((id) => ({ id }) as SearchUserInfo) })

test('a search without a text or without hits says so and keeps the earlier hits', async () => {
  const state = new SearchUserState()
  await state.search()
  expect(Toast.show).toHaveBeenLastCalledWith('内容不能为空哦')
  expect(Net.searchUser).not.toHaveBeenCalled()

  state.type('小雨')
  finds(7, 8)
  await state.search()
  finds()
  await state.search()
  expect(Toast.show).toHaveBeenLastCalledWith('未搜索到相关用户')
  expect(state.results.map(({ id }) => id)).toEqual([7, 8])
  expect(layers.loadingSign).toBeUndefined()
})
