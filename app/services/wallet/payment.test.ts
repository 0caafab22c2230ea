import { expect, test, vi } from 'vitest'
import { windowNotes } from '@/platform/preferences'
import { settlePayment } from './payment'

vi.mock('@/core/systemConfig', () => ({
  SystemConfig: { getH5Prefix: async () => 'http://server/', BFZ: '' },
}))
vi.mock('@/platform/cashier', () => ({
  CashierOrder: class {
    close = async () => true
  },
}))
vi.mock('./awards', () => ({ readBalances() {} }))

test('a payment is settled once: it does not stand for the next one', async () => {
  const notes = new Map([['payment', 'WX 1']])
  vi.spyOn(windowNotes, 'get').mockImplementation((key) => notes.get(key) ?? null)
  vi.spyOn(windowNotes, 'remove').mockImplementation((key) => void notes.delete(key))
  vi.stubGlobal('location', { href: 'http://server/' })
  expect([await settlePayment(), await settlePayment()]).toEqual([true, null])
})
