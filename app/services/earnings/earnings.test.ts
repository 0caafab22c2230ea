import { PASSED, REVIEWING } from '@contract/codes'
import type { NoticeJumpData } from '@contract/records/signals'
import type { CoinPoolRsp } from '@contract/records/tasks'
import { expect, test, vi } from 'vitest'
import { Declined, TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { Popup } from '@/navigation/popup'
import { Net } from '../net'
import { poolNoticed, poolStateOf } from './coinPool'
import { book, CASH, COINS, obstacleTo } from './exchange'

const option = (type: number, score = 500) => ({ id: 1, score, num: 50, type, is_quick: 0 })
const proven = { phone: '13800000001', real_name_auth: PASSED, real_person_auth: PASSED }
const nobody = { phone: '', real_name_auth: 0, real_person_auth: 0 }

test.each([
  ['499 points are too few for coins', COINS, 499, nobody, 'score'],
  ['500 points are enough for coins, without any checks', COINS, 500, nobody, null],
  ['499 points are too few for cash', CASH, 499, nobody, 'score'],
  ['520 points do not cover the fee for cash', CASH, 520, nobody, 'fee'],
  ['cash needs a bound phone number', CASH, 530, nobody, 'phone'],
  ['cash needs the name check', CASH, 530, { ...proven, real_name_auth: REVIEWING }, 'identity'],
  ['cash needs the person check', CASH, 530, { ...proven, real_person_auth: REVIEWING }, 'identity'],
  ['530 points, a phone number and both checks are enough for cash', CASH, 530, proven, null],
])('for an exchange of 500 points, %s', (_, type, balance, user, obstacle) => {
  expect(obstacleTo(option(type), { balance, rate: 6, user })).toBe(obstacle)
})

test.each([
  [999_999, 'waiting'],
  [1_000_000, 'open'],
  [1_999_999, 'open'],
  [2_000_000, 'closed'],
])('at %i ms, a pool that is open from second 1000 to 2000 is %s', (now, state) => {
  expect(poolStateOf({ open_carve_up: 1000, close_carve_up: 2000 }, now)).toBe(state)
})

const now = Date.now() / 1000

test.each([
  ['once that it is open', 2e9, [0, 0, now], 1],
  ['nothing if it has closed again since', 2, [0, 0, 0], 0],
  ['once what the newest says if it is from today, whether the pool is open or not', 2, [0, now, now], 1],
])('a user with three notices about the pool is told %s', async (_, close_carve_up, timestamps, times) => {
  vi.stubGlobal('window', globalThis)
  const tell = vi.spyOn(Popup, 'showCommonNoticeJumpPopup').mockReset().mockResolvedValue(undefined)
  vi.spyOn(Net, 'coinPool').mockResolvedValue({ open_carve_up: 1, close_carve_up } as CoinPoolRsp)
  const notice = { title: '金库', content: '开启啦' } as NoticeJumpData
  await Promise.all(timestamps.map((timestamp) => poolNoticed(notice, { timestamp })))
  await wait()
  expect(tell).toHaveBeenCalledTimes(times)
})

test('after the reply to an exchange got lost, no other exchange starts while the balance is unknown', async () => {
  vi.stubGlobal('window', globalThis)
  vi.spyOn(Net, 'accountInfo').mockReturnValue(new Promise(() => {}))
  const lost = () => Promise.reject(new TransportFailure())
  expect(await book(lost)).toBe(false)
  await expect(book(lost)).rejects.toThrow(Declined)
})
