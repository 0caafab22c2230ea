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
  ['the sender of a notice sees the lines for the sender', true, attr, ['对方还没有认证']],
  [
    'the receiver of a notice sees the lines for the receiver that have a text',
    false,
    attr,
    ['完成[真人认证]', '试试看'],
  ],
  ['a user for whom a notice has no lines sees none', true, { to: attr.to }, []],
  ['a notice without a list of lines shows none', false, { to: '试试看' }, []],
])('%s', (_, isSelf, attr, lines) => {
  expect(noticeLines({ attr, isSelf } as unknown as ChatMessage).map(({ content }) => content)).toEqual(lines)
})
