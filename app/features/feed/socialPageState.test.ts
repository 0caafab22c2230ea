import { expect, test, vi } from 'vitest'
import { TransportFailure } from '@/core/net/failures'
import { relationChanges } from '@/services/relations/relations'
import { SocialPageState } from './socialPageState'

const dynamicList = vi.hoisted(() => vi.fn())
vi.mock('@/services/net', () => ({ Net: { dynamicList } }))
vi.mock('@/services/tasks/personalTaskData', () => ({ PersonalTaskData: { get: async () => {} } }))

test('the list of followed posts asks for each page by its number and the `last_id` of the page before', async () => {
  const fullPage = (last_id: number) => ({
    list: Array.from({ length: 10 }, (_, at) => ({ id: last_id + at, user_id: 7, is_black: 0 })),
    last_id,
  })
  dynamicList
    .mockResolvedValueOnce(fullPage(90))
    .mockRejectedValueOnce(new TransportFailure())
    .mockResolvedValueOnce(fullPage(80))
    .mockResolvedValueOnce(fullPage(70))
  const { posts } = new SocialPageState().followed
  await posts.refresh()
  for (let turn = 0; turn < 3; turn++) await posts.more()
  const asked = dynamicList.mock.calls.map(([{ page, last_id }]) => [page, last_id])
  expect(asked).toEqual([
    [1, 0],
    [2, 90],
    [2, 90],
    [3, 80],
  ])
})

test('after the user has followed somebody, the list of followed posts is fetched again', async () => {
  vi.stubGlobal('navigator', {})
  const state = new SocialPageState()
  state.start()
  dynamicList.mockReset().mockResolvedValue({ list: [{ id: 1, user_id: 7, is_black: 0 }], last_id: 1 })
  await state.followed.posts.refresh()
  relationChanges.emit('followed', { userId: 8, isFollowed: true })
  expect(dynamicList).toHaveBeenCalledTimes(2)
  state.dispose()
})
