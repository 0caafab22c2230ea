import { MessageKind, REVOKED, SENT } from '@contract/codes'
import { expect, test, vi } from 'vitest'
import type { ChatMessage } from '../im/convert'
import { rowPreview } from './conversationRow'

vi.mock('../im/conversations', () => ({ Conversations: {} }))

const own = { isSelf: true, message_type: MessageKind.TEXT, content: '你好', status: SENT }
const peer = { ...own, isSelf: false }

test.each([
  ['a conversation without messages says so', null, null, false, '', '暂无消息', false],
  ['a draft is shown if there is no message', '写到', null, false, '[草稿]', '写到', false],
  [
    'a draft is shown instead of the last message',
    '写到',
    { ...own, isPeerRead: true },
    false,
    '[草稿]',
    '写到',
    true,
  ],
  ['a message of the user is marked as delivered', null, own, false, '[送达]', '你好', true],
  [
    'a message that the peer has read is marked as read',
    null,
    { ...own, isPeerRead: true },
    false,
    '[已读]',
    '你好',
    true,
  ],
  ['a call has no mark', null, { ...own, message_type: MessageKind.VIDEO_CALL }, false, '', '你好', true],
  [
    'a message that the user has revoked is named as such',
    null,
    { ...own, status: REVOKED },
    false,
    '',
    '你撤回了一条消息',
    true,
  ],
  [
    'a message that the peer has revoked is named as such',
    null,
    { ...peer, status: REVOKED },
    false,
    '',
    '对方撤回了一条消息',
    true,
  ],
  [
    'a revoked message without content counts as none',
    null,
    { ...peer, status: REVOKED, content: '' },
    false,
    '',
    '暂无消息',
    false,
  ],
  [
    'a sticker is hidden in audit mode',
    null,
    { ...own, message_type: MessageKind.STICKER },
    true,
    '[送达]',
    '暂无消息',
    false,
  ],
  ['a text is also shown in audit mode', null, peer, true, '', '你好', true],
])('in the list of conversations, %s', (_, draft_text, message, isAuditMode, tag, text, isShown) => {
  expect(rowPreview({ draft_text }, message as ChatMessage | null, isAuditMode)).toEqual({
    tag,
    text,
    isShown,
  })
})
