import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { CASH } from '@/services/earnings/exchange'
import { Net } from '@/services/net'
import { ExchangeApplyState } from './exchangeApplyState'

const item = { id: 2, score: 500, num: 50, type: CASH, is_quick: 0 }
const onFile = {
  account: '13800000001',
  real_name: '王小美',
  service_base: 0,
  service_base_charge: 0,
  service_service_charge: 6,
  service_charge_desc: '',
}
const refused = new ServerRefusal(400, '积分不足')

beforeEach(() => {
  vi.stubGlobal('window', globalThis)
  vi.spyOn(Net, 'exchangeItem').mockResolvedValue({ detail: {} } as never)
  vi.spyOn(Net, 'getWithdrawAccount').mockResolvedValue(onFile)
  vi.spyOn(Net, 'checkExchangePrivacy').mockResolvedValue({ status: 1, agreement: '', title: '' })
})
afterEach(() => vi.restoreAllMocks())

async function opened(): Promise<ExchangeApplyState> {
  const state = new ExchangeApplyState(item, () => {})
  await state.load()
  return state
}

test('a withdrawal to the saved account needs no more input, and does not save the account again', async () => {
  const save = vi.spyOn(Net, 'setWithdrawAccount')
  const pay = vi.spyOn(Net, 'exchangeCash').mockRejectedValue(refused)
  const state = await opened()
  expect([state.isEdit, state.missing]).toEqual([false, null])
  await state.pay(() => {})
  expect([save.mock.calls.length, pay.mock.calls.length]).toEqual([0, 1])
})

test('a new account must be complete, and is saved only once, even if the withdrawal fails', async () => {
  const save = vi.spyOn(Net, 'setWithdrawAccount').mockRejectedValueOnce(refused).mockResolvedValue({})
  const pay = vi.spyOn(Net, 'exchangeCash').mockRejectedValue(refused)
  const state = await opened()
  state.edit()
  expect(state.missing).toBe('请如实填写账户名哦~')
  state.type({ account: 'new@example.com' })
  expect(state.missing).toBe('请如实填写真实名字哦~')
  state.type({ real_name: '王小美' })
  expect(state.missing).toBe('请填写手机验证码')
  state.type({ code: '1234' })
  expect(state.missing).toBeNull()

  await state.pay(() => {})
  expect([state.isEdit, pay.mock.calls.length], 'the account was not saved, so nothing was booked').toEqual([
    true,
    0,
  ])
  for (let round = 0; round < 2; round++) await state.pay(() => {})
  expect(save).toHaveBeenCalledTimes(2)
  expect(pay).toHaveBeenCalledTimes(2)
  expect([state.isEdit, state.payee?.account]).toEqual([false, 'new@example.com'])
})

test('if a part of the form cannot be loaded, the form has failed and can be loaded again', async () => {
  vi.spyOn(Net, 'checkExchangePrivacy').mockRejectedValueOnce(new TransportFailure())
  const state = await opened()
  expect([state.hasFailed, state.contract]).toEqual([true, null])
  await state.load()
  expect([state.hasFailed, state.contract?.status]).toEqual([false, 1])
})

test('what the user has typed is still there when the form opens again, until it is saved', async () => {
  vi.spyOn(Net, 'getWithdrawAccount').mockResolvedValue({ ...onFile, account: '', real_name: '' })
  vi.spyOn(Net, 'setWithdrawAccount').mockResolvedValue({})
  vi.spyOn(Net, 'exchangeCash').mockRejectedValue(refused)
  const typed = { account: 'new@example.com', real_name: '王小美', card_number: '', code: '1234' }
  const interrupted = await opened()
  interrupted.type(typed)
  const state = await opened()
  expect(state.typed).toEqual(typed)
  await state.pay(() => {})
  expect((await opened()).typed.account).toBe('')
})
