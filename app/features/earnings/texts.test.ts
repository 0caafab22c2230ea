import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import { expect, test } from 'vitest'
import { toMoneyStr } from './poolTexts'
import { exchangeState, scoreState } from './states'

test.each([
  [0, '000'],
  [42, '042'],
  [1234, '1,234'],
  [1_234_567, '1,234,567'],
])('an amount of %i in the pool is shown as %s', (amount, text) => {
  expect(toMoneyStr(amount)).toBe(text)
})

test.each([
  [1, '审核中', {}],
  [2, '审核拒绝', { hasReason: true }],
  [3, '兑换中', {}],
  [4, '兑换完成', { isDone: true }],
  [5, '兑换失败', { hasReason: true }],
  [6, '失败已退回', { hasReason: true }],
  [7, '未知状态', {}],
])('an exchange with the status %i is labelled %s', (status, text, more) => {
  expect(exchangeState(status)).toEqual({ text, ...more })
})

test.each([
  [REVIEWING, null, undefined],
  [REVIEWING, '2026-12-31 12:00:00', '审核中'],
  [PASSED, null, '已通过'],
  [REFUSED, null, '不通过'],
  [4, null, '兑换成功'],
  [5, null, undefined],
])('points with the status %i, expected until %s, are labelled %s', (status, send_time, text) => {
  expect(scoreState({ status, send_time })?.text).toBe(text)
})
