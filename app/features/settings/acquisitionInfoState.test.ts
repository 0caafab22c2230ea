/*
 * Checks how AcquisitionInfoState copes with slow, reordered and failed replies. The network call
 * is replaced by promises that stay open until a test settles them through the answers map, so a
 * test decides in which order replies arrive. The helper shown lets pending work finish and then
 * reads the period and the count together.
 */
import type { AcquisitionItem } from '@contract/records/help'
import { beforeEach, expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { Net } from '@/services/net'
import { AcquisitionInfoState } from './acquisitionInfoState'

type Answer = (count: number | Error) => void
/**
 * Keyed by last_date, the requested period; a new request for the same period replaces the entry.
 * vi.hoisted is needed because vi.mock is moved above the ordinary declarations.
 */
const answers = vi.hoisted(() => new Map<number, Answer>())

vi.mock('@/services/net', () => ({
  Net: {
    acquisitionRecord: vi.fn(
      ({ last_date }: { last_date: number }) =>
        new Promise((resolve, reject) =>
          answers.set(last_date, (count) =>
            count instanceof Error ? reject(count) : resolve({ list: { 1: count }, content: '', type: 1 }),
          ),
        ),
    ),
  },
}))
vi.mock('@/services/tellFailure', () => ({ tellFailure: () => {} }))

const item = { id: 2, scene: [{ type: 1, title: '注册' }] } as AcquisitionItem
/** What the page shows: the chosen period, and how often the data were used in it. */
async function shown(state: AcquisitionInfoState) {
  await wait()
  return [state.period, state.countOf(1)]
}

beforeEach(() => {
  clearLoginInfo()
  vi.mocked(Net.acquisitionRecord).mockClear()
})

test('the page shows only the counts of the chosen period', async () => {
  const state = new AcquisitionInfoState(item)
  state.start()
  answers.get(1)!(5)
  expect(await shown(state)).toEqual([1, 5])

  void state.choose(2)
  expect(await shown(state), 'the reply has not come yet').toEqual([2, null])
  void state.choose(3)
  // Period 3 is answered before 2 on purpose: the late 7 must not replace the 9.
  answers.get(3)!(9)
  answers.get(2)!(7)
  expect(await shown(state), 'the reply to the earlier choice came last').toEqual([3, 9])

  void state.choose(1)
  void state.choose(2)
  // No answer is given here: the 7 that came too late to be shown earlier is used now.
  expect(await shown(state)).toEqual([2, 7])
  expect(Net.acquisitionRecord, 'each period is requested once').toHaveBeenCalledTimes(3)
})

test('if a period cannot be loaded, the last one is shown again, and the first can be tried again', async () => {
  const state = new AcquisitionInfoState(item)
  state.start()
  answers.get(1)!(new TransportFailure(''))
  await wait()
  expect(state.hasFailed).toBe(true)
  void state.choose(1)
  // The earlier promise is settled, so this has an effect only because choose has already made a
  // second request.
  answers.get(1)!(5)
  await wait()
  void state.choose(2)
  answers.get(2)!(new TransportFailure(''))
  expect(await shown(state)).toEqual([1, 5])
})
