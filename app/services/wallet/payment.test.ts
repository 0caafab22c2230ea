import { beforeEach, expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { CashierOrder } from '@/platform/cashier'
import { windowNotes } from '@/platform/preferences'
import { pay, settlePayment } from './payment'

vi.mock('./awards', () => ({ readBalances() {} }))

beforeEach(() => {
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('location', { href: 'http://localhost/' })
  SystemConfig.openApp = { h5_url: '/h5/', replace_text: [], toast_time: 3 } as never
})

test.each([
  ['is reported if the user has closed it', undefined, '支付失败'],
  ['is not reported if it has made room for another one', false, undefined],
])('a failed payment %s', async (_, answer, told) => {
  vi.spyOn(CashierOrder.prototype, 'close').mockResolvedValue(false)
  vi.spyOn(Popup, 'showCashierBS').mockResolvedValue(answer)
  Toast.cancelAll()
  expect(await pay('12', 'WX')).toBe(false)
  expect(Toast.current?.text).toBe(told)
})

test('the result of a payment counts only once, and not for the next payment', async () => {
  vi.spyOn(CashierOrder.prototype, 'close').mockResolvedValue(true)
  windowNotes.set('payment', 'WX 1')
  expect([await settlePayment(), await settlePayment()]).toEqual([true, null])
})
