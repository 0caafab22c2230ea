import type { ItemListChild } from '@contract/records/wallet'
import { beforeEach, expect, test, vi } from 'vitest'
import { TransportFailure } from '@/core/net/failures'
import { Net } from '../net'
import { ItemManager } from './itemManager'
import { buy, timeLeft } from './market'

vi.mock('../wallet/awards', () => ({ readBalances: vi.fn() }))
vi.mock('../net', () => ({ Net: { knapsackOwnList: vi.fn(), knapsackBuy: vi.fn() } }))

const item = { id: 7 } as ItemListChild
const record = { id: 1, item_id: 7, expire_time: '2999-01-01 00:00:00' }
const lost = new TransportFailure('no answer')

beforeEach(() => ItemManager.own.clear())

/** What two purchases in a row meet, what the server then says that the user owns, and how often he has paid. */
test.each([
  ['an answer', ['paid'], [0], 1],
  ['a lost reply', ['reply lost'], [0, 1], 1],
  ['a lost request', ['request lost', 'paid'], [0, 0], 1],
  ['a lost reply, and no word how it stands', ['reply lost'], [0, null, 1], 1],
])('bought twice with %s, an item is paid once', async (_, outcomes, standings, payments) => {
  let paid = 0
  vi.mocked(Net.knapsackOwnList)
    .mockReset()
    .mockImplementation(async () => {
      const owned = standings.shift()
      if (owned === null) throw lost
      return { list: owned ? [record] : [] }
    })
  vi.mocked(Net.knapsackBuy)
    .mockReset()
    .mockImplementation(async () => {
      const outcome = outcomes.shift()
      if (outcome !== 'request lost') paid++
      if (outcome !== 'paid') throw lost
      return { account: {} as never, item: record }
    })
  await Promise.all([buy(item), buy(item)]).catch(() => {})
  await buy(item)
  expect(paid).toBe(payments)
  expect(ItemManager.getOwnOnes(7)).toEqual(record)
})

test.each([
  ['2026-01-11 12:00:00', '还有1天失效'],
  ['2026-01-10 23:00:00', '还有0天失效'],
  ['9999-12-31 23:59:59', '永久'],
  ['', '永久'],
])('owned until %j reads %s', (expire_time, text) => {
  expect(timeLeft({ ...record, expire_time }, new Date(2026, 0, 10, 12).getTime())).toBe(text)
})
