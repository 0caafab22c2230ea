import { expect, test, vi } from 'vitest'
import type { ChatMessage } from '../im/convert'
import { rowPreview } from './conversationRow'

vi.mock('../im/conversations', () => ({ Conversations: {} }))

const own = { isSelf: true, message_type: 1, content: '你好', status: 2 }
const peer = { ...own, isSelf: false }

test.each([
  ['nothing', null, null, false, '', '暂无消息', false],
  ['a draft alone', '写到', null, false, '[草稿]', '写到', false],
  ['a draft after a read message', '写到', { ...own, isPeerRead: true }, false, '[草稿]', '写到', true],
  ['an own message', null, own, false, '[送达]', '你好', true],
  ['an own read message', null, { ...own, isPeerRead: true }, false, '[已读]', '你好', true],
  ['an own call', null, { ...own, message_type: 4 }, false, '', '你好', true],
  ['an own revoked message', null, { ...own, status: 6 }, false, '', '你撤回了一条消息', true],
  ["the peer's revoked message", null, { ...peer, status: 6 }, false, '', '对方撤回了一条消息', true],
  ['an empty revoked message', null, { ...peer, status: 6, content: '' }, false, '', '暂无消息', false],
  ['an own sticker in audit mode', null, { ...own, message_type: 14 }, true, '[送达]', '暂无消息', false],
  ['a text in audit mode', null, peer, true, '', '你好', true],
])('the row of %s', (_, draft_text, message, isAuditMode, tag, text, isShown) => {
  expect(rowPreview({ draft_text }, message as ChatMessage | null, isAuditMode)).toEqual({
    tag,
    text,
    isShown,
  })
})
