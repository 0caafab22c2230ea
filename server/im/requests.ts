import { type RelayCalls, type ReplyOf, type RequestOf, relayCodes } from '@contract/relay'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { isLocked } from '../settings/guardian'
import type { World } from '../world'
import type { Conversation } from './conversation'
import type { Mailbox } from './mailbox'

interface Context {
  world: World
  me: Account
  mailbox: Mailbox
  /** Number of the last push that the window had received when it made the request. */
  lastPush: number
}

/** What a window may ask for once its user is logged in. */
type Handlers = {
  [K in Exclude<keyof RelayCalls, 'login' | 'logout'>]: (
    context: Context,
    request: RequestOf<K>,
  ) => ReplyOf<K>
}

const PAGE = 50
const LONGEST_PAGE = 100
const MOST_PINNED = 30

const peerOf = (conversationId: string) => conversationId.slice(conversationId.indexOf('_') + 1)

const listed = ({ conversations }: Mailbox) => [...conversations.values()].filter((one) => one.isListed)

const find = (mailbox: Mailbox, id: string): Conversation | undefined => mailbox.conversations.get(peerOf(id))

export const requests: Handlers = {
  ping() {},

  send({ world, me }, request) {
    if (isLocked(me)) throw new Refusal(relayCodes.refused, '青少年模式中，不能发送消息')
    return world.sending.send(me, request)
  },
  insert_local: ({ world, me }, request) => world.sending.keepLocal(me, request),
  revoke: ({ world, me }, { msg_id }) => world.messages.revoke(me, msg_id),

  delete_messages({ world, me }, { msg_ids }) {
    for (const id of msg_ids) {
      const message = world.messages.find(id)
      if (message) world.messages.remove(me.id, message)
    }
  },

  history({ world, mailbox }, { peer, before, count }) {
    const from = before === null ? Infinity : world.messages.find(before)?.seq
    if (from === undefined) throw new Refusal(relayCodes.badRequest, '消息不存在')
    return mailbox.conversations.get(peer)?.page(from, Math.min(count, LONGEST_PAGE)) ?? []
  },

  clear_history({ world, me, mailbox, lastPush }, { peer }) {
    world.messages.read(me.id, peer, lastPush)
    const conversation = mailbox.conversations.get(peer)
    if (!conversation) return
    conversation.clear()
    mailbox.changed(conversation)
  },

  conversations({ mailbox }, { after }) {
    const below = after === '0' ? Infinity : Number(after)
    const rest = listed(mailbox)
      .filter((one) => one.orderKey < below)
      .sort((a, b) => b.orderKey - a.orderKey)
    const page = rest.slice(0, PAGE)
    return {
      list: page.map((one) => one.view()),
      next: String(page.at(-1)?.orderKey ?? after),
      is_finished: rest.length <= PAGE,
    }
  },

  conversations_by_id: ({ mailbox }, { conversation_ids }) =>
    listed(mailbox)
      .filter((one) => conversation_ids.includes(one.id))
      .map((one) => one.view()),

  delete_conversation(context, { conversation_id }) {
    const peer = peerOf(conversation_id)
    const { conversations } = context.mailbox
    requests.clear_history(context, { peer })
    const conversation = conversations.get(peer)
    if (conversation?.unread) Object.assign(conversation, { isPinned: false, draft: null })
    else conversations.delete(peer)
  },

  pin_conversation({ mailbox }, { conversation_id, is_pinned }) {
    const conversation = find(mailbox, conversation_id)
    if (!conversation || (is_pinned && !conversation.last))
      throw new Refusal(relayCodes.nothingToPin, '还没有聊天消息')
    const pinned = listed(mailbox).filter((one) => one.isPinned).length
    if (is_pinned && !conversation.isPinned && pinned >= MOST_PINNED)
      throw new Refusal(relayCodes.tooManyPinned, '置顶会话数已达上限')
    conversation.isPinned = is_pinned
    mailbox.changed(conversation)
  },

  set_draft({ world, mailbox }, { conversation_id, draft_text }) {
    const peer = peerOf(conversation_id)
    const account = world.accountNamed(peer)
    if (!mailbox.conversations.has(peer) && (!draft_text || !account || account.is_gone)) return
    const conversation = mailbox.with(peer)
    conversation.draft = draft_text || null
    if (draft_text && !conversation.isListed) {
      conversation.isListed = conversation.isOnlyDraft = true
      conversation.activity = world.messages.nextId()
    }
    if (!draft_text && conversation.isOnlyDraft) conversation.isListed = conversation.isOnlyDraft = false
    mailbox.changed(conversation)
  },

  mark_read: ({ world, me, lastPush }, { peer }) => world.messages.read(me.id, peer, lastPush),

  mark_all_read({ world, me, mailbox, lastPush }) {
    for (const { peer, unread } of mailbox.conversations.values())
      if (unread > 0) world.messages.read(me.id, peer, lastPush)
  },

  total_unread: ({ mailbox }) => mailbox.unread,

  rtc: ({ world, me }, { token, signal }) => world.rooms.pass(me, token, signal),
}
