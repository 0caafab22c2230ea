import type { TaskItem } from '@contract/records/tasks'
import { beforeEach, expect, test, vi } from 'vitest'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { Net } from '../net'
import { PersonalTaskData, sortTask } from './personalTaskData'

vi.mock('../tellFailure', () => ({ tellFailure: vi.fn() }))
vi.mock('../wallet/awards', () => ({
  applyAward: vi.fn(),
  readBalances: vi.fn(),
  withAccount: (send: () => unknown) => send(),
}))
vi.mock('../net', () => ({ Net: { taskList: vi.fn(), taskGet: vi.fn() } }))

const task = (id: number, status: number, sort = 0) =>
  ({ id, status, sort, type: 1, award: { type: 1, num: 5 } }) as unknown as TaskItem

test.each([
  [[task(1, 3), task(2, 1), task(3, 2)], '3 2 1'],
  [[task(1, 3, 999), task(2, 1, 900), task(3, 2, 1)], '3 2 1'],
  [[task(1, 2, 5), task(2, 2, 9)], '2 1'],
  // A weight of more than a thousand goes before the status.
  [[task(1, 2, 1), task(2, 1, 1500)], '2 1'],
])('tasks are sorted by status and weight: %#', (tasks, order) => {
  expect(
    sortTask(tasks)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(order)
})

const lost = new TransportFailure('no answer')
const refused = new ServerRefusal(400, '奖励已经领取过了')
const paid = { type: 1, num: 5 }

beforeEach(() => {
  PersonalTaskData.clear()
  PersonalTaskData.lists.clear()
  PersonalTaskData.lists.take({ daily: [task(1, 2)], once: [], task_tips: '' })
})

/**
 * Each case has the outcomes of the claims, the status of the task whenever it is requested (null: no answer), and the
 * awards that the user is shown.
 */
test.each([
  ['an answer', [paid], [3], [paid]],
  ['a lost reply', [lost], [3], [paid]],
  ['a lost request', [lost, paid], [2, 3], [null, paid]],
  ['a lost reply, and no word how it stands', [lost], [null, 3], [null, paid]],
  ['a claim that was made elsewhere', [refused], [3], [null]],
])('%s', async (_, claims, standings, shown) => {
  const taskGet = vi.mocked(Net.taskGet).mockReset()
  const taskList = vi.mocked(Net.taskList).mockReset()
  for (const claim of claims)
    if (claim instanceof Error) taskGet.mockRejectedValueOnce(claim)
    else taskGet.mockResolvedValueOnce({ ...claim, task_id: 1, account: null })
  for (const status of standings)
    if (status === null) taskList.mockRejectedValueOnce(lost)
    else taskList.mockResolvedValueOnce({ daily: [task(1, status)], once: [], task_tips: '' } as never)
  const [first, second] = [PersonalTaskData.claim(1, 1), PersonalTaskData.claim(1, 1)]
  expect(await second, 'a second tap gets the same').toBe(await first)
  const results = [await first]
  while (results.length < shown.length) results.push(await PersonalTaskData.claim(1, 1))
  expect(results).toEqual(shown.map((award) => award && expect.objectContaining(award)))
  expect(taskGet).toHaveBeenCalledTimes(claims.length)
})
