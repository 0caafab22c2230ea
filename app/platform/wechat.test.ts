import { expect, test } from 'vitest'
import { WxAttempt } from './wechat'

const page = {} as Window
const attempt = new WxAttempt(new URL('https://h5.example/wx_consent'), 'app')
const answer = { kind: 'wx_auth', state: attempt.state, errCode: 0, code: 'abc' }
const message = { source: page, origin: 'https://h5.example', data: answer as unknown }

test.each([
  ['the answer of WeChat brings a code', {}, { errCode: 0, code: 'abc' }],
  ['a refusal brings no code', { data: { ...answer, errCode: -4 } }, { errCode: -4, code: '' }],
  ['an unknown error also ends the sign-in', { data: { ...answer, errCode: -1 } }, { errCode: -1, code: '' }],
  [
    'the answer to another attempt is ignored',
    { data: { ...answer, state: new WxAttempt(new URL(attempt.address), 'app').state } },
    null,
  ],
  ['a message from another origin is ignored', { origin: 'https://h5.example.evil' }, null],
  ['a message from another window is ignored', { source: {} as Window }, null],
  ['a message without an answer is ignored', { data: 'hello' }, null],
  ['an empty message is ignored', { data: null }, null],
])('%s', (_, change, expected) => {
  expect(attempt.read({ ...message, ...change }, page)).toEqual(expected)
})
