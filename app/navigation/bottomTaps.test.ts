import { expect, test } from 'vitest'
import { getBottomTaps } from './bottomTaps'

test.each([
  [false, '首页 广场 速配 消息 我的'],
  [true, '首页 广场 消息 我的'],
])('if isAuditMode is %s, the tabs are %s', (isAuditMode, titles) => {
  expect(
    getBottomTaps(isAuditMode)
      .map(({ title }) => title)
      .join(' '),
  ).toBe(titles)
})
