import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Popup } from '@/navigation/popup'
import { LoginManager } from '@/services/login/loginManager'
import { Net } from '@/services/net'
import { PhoneLoginState } from './phoneLoginState'

const PHONE = '13800000000'

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  LoginManager.withdrawConsents()
})

function filled(phone: string, sms = ''): PhoneLoginState {
  return Object.assign(new PhoneLoginState(), { phone, sms })
}

test.each([
  ['', '', '请输入手机号哦', '请输入手机号哦'],
  ['', '1234', '请输入手机号哦', '请输入手机号哦'],
  ['1380000000', '1234', '请输入正确的手机号哦', '请输入正确的手机号哦'],
  ['138000000001', '1234', '请输入正确的手机号哦', '请输入正确的手机号哦'],
  [PHONE, '', null, '请输入验证码哦'],
  [PHONE, '1234', null, null],
])('phone "%s", code "%s": SMS refused with %j, login with %j', (phone, sms, beforeSending, beforeLogin) => {
  const state = filled(phone, sms)
  expect(state.missing(false)).toBe(beforeSending)
  expect(state.canSendSms).toBe(beforeSending === null)
  expect(state.missing(true)).toBe(beforeLogin)
  expect(state.canLogin).toBe(beforeLogin === null)
})

test('after a code was sent, the next one has to wait a minute', async () => {
  vi.spyOn(Net, 'sendSms')
    .mockResolvedValueOnce({ status: false, code: '' })
    .mockResolvedValue({ status: true, code: '' })
  const state = filled(PHONE)
  await state.sendSms()
  expect([state.countdown.text, state.canSendSms]).toEqual(['发送验证码', true])
  await state.sendSms()
  vi.advanceTimersByTime(59_000)
  expect([state.countdown.text, state.canSendSms]).toEqual(['1s', false])
  vi.advanceTimersByTime(1000)
  expect([state.countdown.text, state.canSendSms]).toEqual(['重新获取', true])
})

test.each([
  [false, 0],
  [true, 1],
])('a user without consent is asked for it; after %s, the login is sent %i times', async (answer, sent) => {
  vi.spyOn(Popup, 'showAgreemengBS').mockResolvedValue(answer)
  const login = vi.spyOn(Net, 'login').mockRejectedValue(new Error('not here'))
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await filled(PHONE, '1234').login()
  expect(login).toHaveBeenCalledTimes(sent)
  expect(LoginManager.phoneLoginPricacyAgree).toBe(answer)
  expect(LoginManager.loginPrivacyAgree).toBe(false)
})
