import type { NoticeJumpData } from '@contract/records/signals'
import type { CoinPoolRsp } from '@contract/records/tasks'
import { expect, test, vi } from 'vitest'
import { Declined, TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { Popup } from '@/navigation/popup'
import { Net } from '../net'
import { poolOpened, poolStateOf } from './coinPool'
import { book, CASH, COINS, obstacleTo } from './exchange'

const option = (type: number, score = 500) => ({ id: 1, score, num: 50, type, is_quick: 0 })
const proven = { phone: '13800000001', real_name_auth: 2, real_person_auth: 2 }
const nobody = { phone: '', real_name_auth: 0, real_person_auth: 0 }

test.each([
  [COINS, 499, nobody, 'score'],
  [COINS, 500, nobody, null],
  [CASH, 499, nobody, 'score'],
  [CASH, 520, nobody, 'fee'],
  [CASH, 530, nobody, 'phone'],
  [CASH, 530, { ...proven, real_name_auth: 1 }, 'identity'],
  [CASH, 530, { ...proven, real_person_auth: 1 }, 'identity'],
  [CASH, 530, proven, null],
])('500 points into %i with a balance of %i for %o: %s', (type, balance, user, obstacle) => {
  expect(obstacleTo(option(type), { balance, rate: 6, user })).toBe(obstacle)
})

test.each([
  [999_999, 'waiting'],
  [1_000_000, 'open'],
  [1_999_999, 'open'],
  [2_000_000, 'closed'],
])('at %i the pool is %s', (now, state) => {
  expect(poolStateOf({ open_carve_up: 1000, close_carve_up: 2000 }, now)).toBe(state)
})

test.each([
  ['open', 3, 2e9, 1],
  ['closed again', 3, 2, 0],
])('whoever has missed some weeks hears of a pool that is %s', async (_, notices, close_carve_up, times) => {
  vi.stubGlobal('window', globalThis)
  const tell = vi.spyOn(Popup, 'showCommonNoticeJumpPopup').mockReset().mockResolvedValue(undefined)
  vi.spyOn(Net, 'coinPool').mockResolvedValue({ open_carve_up: 1, close_carve_up } as CoinPoolRsp)
  const notice = { title: '金库开启啦' } as NoticeJumpData
  await Promise.all(Array.from({ length: notices }, () => poolOpened(notice)))
  await wait()
  expect(tell).toHaveBeenCalledTimes(times)
})

test('an exchange whose answer got lost holds up the next one until the balance is known', async () => {
  vi.stubGlobal('window', globalThis)
  vi.spyOn(Net, 'accountInfo').mockReturnValue(new Promise(() => {}))
  const lost = () => Promise.reject(new TransportFailure())
  expect(await book(lost)).toBe(false)
  await expect(book(lost)).rejects.toThrow(Declined)
})
