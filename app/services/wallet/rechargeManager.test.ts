import type { RechargeBuyRsp } from '@contract/records/wallet'
import type { RechargeWay } from '@/core/enums'
import { beforeEach, expect, test, vi } from 'vitest'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Net } from '../net'
import { RechargeManager } from './rechargeManager'
import { RechargePrivacyModel } from './rechargePrivacyModel'

const settlePayment = vi.hoisted(() => vi.fn(async () => null as boolean | null))
vi.mock('./payment', () => ({ settlePayment, pay: async () => true }))

const door = new Door(async () => ({ default: () => null }))
const coins = (id: number) => RechargeManager.recharge({ id, type: 'NORMAL_RECHARGE', way: 'VIDEO_CALL' })

beforeEach(() => {
  RechargePrivacyModel.isAgreePrivacy = true
  vi.spyOn(Popup, 'showVPRechargeBS').mockImplementation(
    () =>
      layers.add(door, {}, { look: 'sheet', name: 'popup', stays: true }).result as Promise<
        RechargeWay | undefined
      >,
  )
})

test('the user can start another recharge only if a call covers the first one', async () => {
  const bought = vi
    .spyOn(Net, 'rechargeBuy')
    .mockResolvedValue({ pay_info: { prepayid: 'x' } } as RechargeBuyRsp)
  const covered = coins(1)
  await vi.waitFor(() => expect(layers.open).toHaveLength(1))
  expect(await coins(2)).toBe(false)

  layers.add(door, {}, { look: 'page', name: 'CALL_MAIN_PAGE' })
  const inCall = coins(3)
  expect(await covered).toBe(false)
  await vi.waitFor(() => expect(layers.top?.options.stays).toBe(true))
  layers.close(layers.top!, 'WX')
  expect(await inCall).toBe(true)
  expect(bought.mock.calls).toEqual([[{ id: 3, type: 1 }]])
})

test('if the last payment proves to have succeeded, the next recharge charges nothing', async () => {
  vi.stubGlobal('window', globalThis)
  const bought = vi.spyOn(Net, 'rechargeBuy').mockClear()
  settlePayment.mockResolvedValueOnce(true)
  expect(await coins(4)).toBe(true)
  expect(bought).not.toHaveBeenCalled()
})
