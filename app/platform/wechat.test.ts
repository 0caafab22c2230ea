import { expect, test } from 'vitest'
import { WxAttempt } from './wechat'

const page = {} as Window
const attempt = new WxAttempt(new URL('https://h5.example/wx_consent'), 'app')
const answer = { kind: 'wx_auth', state: attempt.state, errCode: 0, code: 'abc' }
const message = { source: page, origin: 'https://h5.example', data: answer as unknown }

test.each([
  ['the answer', {}, { errCode: 0, code: 'abc' }],
  ['a refusal brings no code', { data: { ...answer, errCode: -4 } }, { errCode: -4, code: '' }],
  ['an unknown error ends the attempt too', { data: { ...answer, errCode: -1 } }, { errCode: -1, code: '' }],
  [
    'another attempt',
    { data: { ...answer, state: new WxAttempt(new URL(attempt.address), 'app').state } },
    null,
  ],
  ['another origin', { origin: 'https://h5.example.evil' }, null],
  ['another window', { source: {} as Window }, null],
  ['other news', { data: 'hello' }, null],
  ['no news', { data: null }, null],
])('%s', (_, change, expected) => {
  expect(attempt.read({ ...message, ...change }, page)).toEqual(expected)
})
