import { expect, test } from 'vitest'
import { MINUTE } from '../time'
import { SmsCodes } from './smsCodes'

const MOBILE = '13800000001'
const LOGIN = '1'

/** The codes of one number; `after` lets time pass. */
function codes() {
  const held = new SmsCodes()
  let now = 0
  return {
    after: (time: number) => void (now += time),
    send: () => held.send(MOBILE, LOGIN, now),
    check: (code: string, purpose = LOGIN) => held.check(MOBILE, purpose, code, now),
  }
}
const wrongOf = (code: string) => (code === '0000' ? '0001' : '0000')

test('a code that was asked for twice within a minute holds, until it is used', () => {
  const { after, send, check } = codes()
  const first = send()
  after(MINUTE - 1)
  expect(send()).toBe(first)
  expect(check(first.code, '2')).toBe('expired')
  expect(check(first.code)).toBe('ok')
  expect(check(first.code)).toBe('expired')
  expect(send()).not.toBe(first)
})

test('new codes bring no new tries; after five minutes, or a right code, there are five again', () => {
  const { after, send, check } = codes()
  for (const answer of ['wrong', 'wrong', 'wrong', 'wrong', 'locked']) {
    expect(check(wrongOf(send().code))).toBe(answer)
    after(MINUTE / 2)
  }
  expect(check(send().code)).toBe('locked')
  after(3 * MINUTE)
  expect(check(send().code)).toBe('ok')
  for (const answer of ['wrong', 'wrong', 'wrong', 'wrong', 'locked'])
    expect(check(wrongOf(send().code))).toBe(answer)
})
