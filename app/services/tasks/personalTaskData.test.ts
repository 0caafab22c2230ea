import { AwardKind } from '@contract/codes'
import type { TaskItem } from '@contract/records/tasks'
import { beforeEach, expect, test, vi } from 'vitest'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { Net } from '../net'
import { CLAIMED, DONE, OPEN, PersonalTaskData, sortTask } from './personalTaskData'

vi.mock('../tellFailure', () => ({ tellFailure: vi.fn() }))
vi.mock('../wallet/awards', () => ({
  applyAward: vi.fn(),
  readBalances: vi.fn(),
  withAccount: (send: () => unknown) => send(),
}))
vi.mock('../net', () => ({ Net: { taskList: vi.fn(), taskGet: vi.fn() } }))

const task = (id: number, status: number, sort = 0) =>
  ({ id, status, sort, type: 1, award: { type: AwardKind.COINS, num: 5 } }) as unknown as TaskItem

test.each([
  ['by status', [task(1, CLAIMED), task(2, OPEN), task(3, DONE)], '3 2 1'],
  ['by status before weight', [task(1, CLAIMED, 999), task(2, OPEN, 900), task(3, DONE, 1)], '3 2 1'],
  ['by weight if their status is the same', [task(1, DONE, 5), task(2, DONE, 9)], '2 1'],
  // The status adds 3000 if the award can be claimed, and 2000 if the task is open: 3500 is more than 3001.
  ['by a very large weight before their status', [task(1, DONE, 1), task(2, OPEN, 1500)], '2 1'],
])('tasks are sorted %s', (_, tasks, order) => {
  expect(
    sortTask(tasks)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(order)
})

const lost = new TransportFailure('no answer')
const refused = new ServerRefusal(400, '奖励已经领取过了')
const paid = { type: AwardKind.COINS, num: 5 }

beforeEach(() => {
  PersonalTaskData.clear()
  PersonalTaskData.lists.clear()
  PersonalTaskData.lists.take({ daily: [task(1, DONE)], once: [], task_tips: '' })
})

/**
 * Each case has the outcomes of the claims, the status of the task whenever it is requested (null: no answer), and the
 * awards that the user is shown.
 */
test.each([
  ['a claim gives the award', [paid], [CLAIMED], [paid]],
  ['a claim gives the award although the reply gets lost', [lost], [CLAIMED], [paid]],
  ['a claim that did not reach the server can be repeated', [lost, paid], [DONE, CLAIMED], [null, paid]],
  ['if the result of a claim is unknown, the next tap finds it out', [lost], [null, CLAIMED], [null, paid]],
  ['a task that was claimed in another window gives no award here', [refused], [CLAIMED], [null]],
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
  expect(await second, 'a second tap gets the result of the first').toBe(await first)
  const results = [await first]
  while (results.length < shown.length) results.push(await PersonalTaskData.claim(1, 1))
  expect(results).toEqual(shown.map((award) => award && expect.objectContaining(award)))
  expect(taskGet).toHaveBeenCalledTimes(claims.length)
})
