import { SmsPurpose } from '@contract/codes'
import { expect, test } from 'vitest'
import { MINUTE } from '../time'
import { SmsCodes } from './smsCodes'

const MOBILE = '13800000001'
const HOME = '10.0.0.1'
const ELSEWHERE = '10.0.0.2'

const wrongOf = (code: string) => (code === '0000' ? '0001' : '0000')

/** An `SmsCodes` with a clock of its own, which `after` moves on. */
function codes() {
  const held = new SmsCodes()
  let now = 0
  const asked = ({ mobile = MOBILE, purpose = SmsPurpose.LOGIN, from = HOME }) => ({ mobile, purpose, from })
  const send = (by = {}) => held.send(asked(by), now)
  /** Uses a code. Returns "ok", or the reason for the refusal. */
  const use = (code: string, by = {}) => {
    try {
      held.use(asked(by), code, now)
      return 'ok'
    } catch (error) {
      return (error as Error).message.replace('验证码', '')
    }
  }
  return {
    after: (time: number) => void (now += time),
    send,
    use,
    /** Tries a wrong code `times` times, and requests a new code before each try. */
    guess: (times: number, by = {}) =>
      Array.from({ length: times }, () => use(wrongOf(send(by).code), by)).join(),
  }
}

test('a second request within a minute gives the same code, unless it has been used', () => {
  const { after, send, use } = codes()
  const first = send()
  after(MINUTE - 1)
  expect(send()).toBe(first)
  expect(use(first.code, { purpose: SmsPurpose.OLD_PHONE })).toBe('已失效，请重新获取')
  expect(use(first.code)).toBe('ok')
  expect(use(first.code)).toBe('已失效，请重新获取')
  expect(send()).not.toBe(first)
})

const locked = (minutes: number) => `错误次数过多，请${minutes}分钟后再试`

test('a stranger who guesses codes is locked out longer each time, but the owner can still sign in', () => {
  const { after, send, use, guess } = codes()
  const stranger = { from: ELSEWHERE }
  for (const pause of [5, 10, 20, 40, 60, 60]) {
    expect(guess(4, stranger)).toBe(`错误,错误,错误,${locked(pause)}`)
    after(MINUTE)
    expect(() => send(stranger)).toThrow(locked(pause - 1))
    expect(use(send().code)).toBe('ok')
    after((pause - 1) * MINUTE)
  }
  expect(use(send(stranger).code, stranger)).toBe('ok')
  expect(guess(4, stranger)).toContain(locked(5))
})

test('many wrong codes lock a phone number, or the address that they come from, for five minutes', () => {
  const { after, send, use, guess } = codes()
  expect(guess(4, { from: ELSEWHERE })).toContain(locked(5))
  expect(guess(1)).toBe(locked(5))
  expect(() => send({ from: '10.0.0.3' })).toThrow(locked(5))
  after(5 * MINUTE)
  expect(use(send().code)).toBe('ok')

  const mobileOf = (index: number) => ({ mobile: `1390000${1000 + index}` })
  const heard = Array.from({ length: 50 }, (_, index) => guess(1, mobileOf(index)))
  expect([heard.indexOf(locked(5)), heard.length]).toEqual([49, 50])
  expect(() => send()).toThrow(locked(5))
  expect(send({ from: ELSEWHERE }).mobile).toBe(MOBILE)
})
