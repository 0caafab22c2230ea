import { expect, test } from 'vitest'
import { toMoneyStr } from './poolTexts'
import { exchangeState, scoreState } from './states'

test.each([
  [0, '000'],
  [42, '042'],
  [1234, '1,234'],
  [1_234_567, '1,234,567'],
])('%i is shown as %s', (amount, text) => {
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
])('an exchange in state %i: %s', (status, text, more) => {
  expect(exchangeState(status)).toEqual({ text, ...more })
})

test.each([
  [1, null, undefined],
  [1, '2026-12-31 12:00:00', '审核中'],
  [2, null, '已通过'],
  [3, null, '不通过'],
  [4, null, '兑换成功'],
  [5, null, undefined],
])('an entry of the points in state %i, due %s: %s', (status, send_time, text) => {
  expect(scoreState({ status, send_time })?.text).toBe(text)
})
