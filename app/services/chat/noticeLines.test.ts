import { expect, test } from 'vitest'
import type { ChatMessage } from '../im/convert'
import { noticeLines } from './noticeLines'

const attr = {
  from: [{ content: '对方还没有认证' }],
  to: [
    { content: '完成[真人认证]', click_type: 1 },
    { content: '' },
    null,
    {},
    { content: 5 },
    { content: '试试看' },
  ],
}

test.each([
  ['its sender', true, attr, ['对方还没有认证']],
  ['its receiver', false, attr, ['完成[真人认证]', '试试看']],
  ['somebody it has no lines for', true, { to: attr.to }, []],
  ['anybody when it holds no list', false, { to: '试试看' }, []],
])('a notice to %s', (_, isSelf, attr, lines) => {
  expect(noticeLines({ attr, isSelf } as unknown as ChatMessage).map(({ content }) => content)).toEqual(lines)
})
