import type { ItemListChild } from '@contract/records/wallet'
import { beforeEach, expect, test, vi } from 'vitest'
import { TransportFailure } from '@/core/net/failures'
import { Net } from '../net'
import { ItemManager } from './itemManager'
import { buy, timeLeft } from './market'

vi.mock('../wallet/awards', () => ({ readBalances: vi.fn(), withAccount: (send: () => unknown) => send() }))
vi.mock('../net', () => ({ Net: { knapsackOwnList: vi.fn(), knapsackBuy: vi.fn() } }))

const item = { id: 7 } as ItemListChild
const record = { id: 1, item_id: 7, expire_time: '2999-01-01 00:00:00' }
const lost = new TransportFailure('no answer')

beforeEach(() => ItemManager.own.clear())

/** Each case has the outcomes of the purchases, and which request for the owned items fails, counted from 0. */
test.each([
  ['if the server answers', ['paid']],
  ['if the reply gets lost', ['reply lost']],
  ['if the request gets lost', ['request lost', 'paid']],
  ['if the reply gets lost and the list of owned items fails, too', ['reply lost'], 1],
  ['if the item was already bought in another window', []],
])('a user who buys an item twice pays once %s', async (_, outcomes: string[], unanswered = -1) => {
  let paid = outcomes.length === 0 ? 1 : 0
  let questions = 0
  vi.mocked(Net.knapsackOwnList).mockImplementation(async () => {
    if (questions++ === unanswered) throw lost
    return { list: paid > 0 ? [record] : [] }
  })
  vi.mocked(Net.knapsackBuy).mockImplementation(async () => {
    const outcome = outcomes.shift()
    if (outcome !== 'request lost') paid++
    if (outcome !== 'paid') throw lost
    return { account: {} as never, item: record }
  })
  await Promise.all([buy(item), buy(item)]).catch(() => {})
  await buy(item)
  expect(paid).toBe(1)
  expect(ItemManager.getOwnOnes(7)).toEqual(record)
})

test.each([
  ['2026-01-11 12:00:00', '还有1天失效'],
  ['2026-01-10 23:00:00', '还有0天失效'],
  ['9999-12-31 23:59:59', '永久'],
  ['', '永久'],
])('an item that is owned until %j is labelled %s', (expire_time, text) => {
  expect(timeLeft({ ...record, expire_time }, new Date(2026, 0, 10, 12).getTime())).toBe(text)
})
