import { createHmac } from 'node:crypto'
import { createServer } from 'node:http'
import {
  Changed,
  FEMALE,
  MALE,
  MessageKind,
  OFF,
  OFFICIAL,
  ON,
  RefusalCode,
  REVOKED,
  SENT,
  type Sex,
  VOICE,
} from '@contract/codes'
import { signals } from '@contract/signals'
import type { Infer } from '@contract/codec'
import type { IMChatData } from '@contract/records/im'
import { type ImMessage, RELAY_PATH, type RelayCalls, relayCodes } from '@contract/relay'
import { uploadHeaders, UploadKind, uploadText } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { GREETED_BEFORE, SEND_ON } from '../chat/handlers'
import { unlocks } from '../chat/intimacy'
import { OF_THE_SYSTEM, OWN } from '../chat/settingHandlers'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'
import { DAY, MINUTE, SECOND } from '../time'
import { Relay } from './relay'

const {
  TEXT,
  PICTURE,
  GREETING,
  GIFT,
  STICKER,
  TOPIC,
  TOPIC_REPLY,
  DARE,
  CHALLENGE_REPLY,
  GREETING_GIFT,
  ONLINE_NOTICE,
} = MessageKind
const { UNSEEN, CHAT, OWN_MEDIA } = UploadKind

/** The code with which the message service accepts a request. */
const ACCEPTED = 0
/** The id of the official account. */
const CUSTOMER_SERVICE = 1001
/** An intimacy that is enough for everything that a pair must unlock. */
const CLOSE = 50

let server: RunningServer
let man: User
let woman: User
let late = 0

interface Push {
  push: string
  number: number | null
  body: ImMessage
}

/** A signed-in user, with a window on the message service. */
class User extends TestClient {
  pushes: Push[] = []
  #socket!: WebSocket
  readonly #replies = new Map<number, (reply: { code: number; body: never }) => void>()

  async connect(imSig: string, options: object = {}): Promise<number> {
    this.#socket = new WebSocket(`ws://127.0.0.1:${server.port}${RELAY_PATH}`)
    this.#socket.on('message', (data) => {
      const message = JSON.parse(String(data))
      if ('push' in message) this.pushes.push(message)
      else this.#replies.get(message.id)!(message)
    })
    await new Promise((resolve) => this.#socket.once('open', resolve))
    const login = {
      user_id: String(this.id),
      user_sig: imSig,
      window: 'a',
      takes_over: true,
      last_push: null,
    }
    return (await this.ask('login', { ...login, ...options })).code
  }

  ask<K extends keyof RelayCalls>(
    call: K,
    body?: unknown,
    last_push?: number,
  ): Promise<{ code: number; body: Infer<RelayCalls[K]['reply']> }> {
    const id = this.#replies.size + 1
    this.#socket.send(JSON.stringify({ id, call, body, last_push }))
    return new Promise((resolve) => this.#replies.set(id, resolve))
  }

  async write(peer: User, kind: MessageKind, more: Partial<IMChatData> = {}, envelope: object = {}) {
    const chat = { message_type: kind, send_user_id: this.id, recv_user_id: peer.id, attr: {}, ...more }
    const data = JSON.stringify({ type: 'send_message', msg: '', data: chat, ...envelope })
    const reply = await this.ask('send', { client_id: String(Math.random()), peer: String(peer.id), data })
    await peer.ask('ping') // after this reply, all earlier pushes have arrived
    return reply
  }

  /** The chat messages that were pushed. */
  chats(push = 'new_message'): IMChatData[] {
    const pushed = this.pushes.filter((one) => one.push === push).map(({ body }) => JSON.parse(body.data))
    return pushed.filter(({ type }) => type === 'send_message').map(({ data }) => data)
  }

  get account() {
    return server.world.accounts.get(this.id)!
  }
}

async function user(mobile: string, nickname: string, sex: Sex): Promise<User> {
  const client = new User(server)
  await client.signUp(mobile, nickname, sex)
  expect(await client.connect((await client.call('getIMSig')).im_sig)).toBe(ACCEPTED)
  return client
}

beforeEach(async () => {
  late = 0
  server = await startServer({ port: 0, appDir: '.', people: 0, now: () => Date.now() + late })
  man = await user('13800000001', '周一', MALE)
  woman = await user('13800000002', '小满', FEMALE)
})
afterEach(() => server.close())

test('new users cannot correct their first profile after connecting to the message service', async () => {
  const newcomer = new User(server)
  await newcomer.signUp('13800000003', '阿泽', MALE)
  await newcomer.connect((await newcomer.signIn('13800000003')).im_sig)
  await newcomer.signUp('13800000003', '阿泽', FEMALE)
  expect(newcomer.account.sex).toBe(MALE)
})

test('the server accepts messages that users write, but no forged gifts, greetings or signals', async () => {
  const topic = () => woman.chats().findLast(({ message_type }) => message_type === TOPIC)!
  await man.write(woman, TOPIC)
  server.world.sending.deliver(
    server.world.sending.make(woman.account, man.account, {
      kind: DARE,
      content: '',
      attr: { dice: 3, ex: Math.floor(Date.now() / SECOND) + 600 },
    }),
  )
  await man.ask('ping')
  const challenge = man.chats()[0]!
  const answer = (id: number | null, select = 1) => ({ attr: { chat_id: id, select } })
  const cases: [string, () => Promise<{ code: number }>, number][] = [
    ['text', () => man.write(woman, TEXT, { content: '你好' }), ACCEPTED],
    ['blank text', () => man.write(woman, TEXT, { content: '  ' }), relayCodes.refused],
    ['letters with marks', () => man.write(woman, TEXT, { content: 'ก\u0E31'.repeat(500) }), ACCEPTED],
    [
      'a letter full of marks',
      () => man.write(woman, TEXT, { content: `ก${'\u0E31'.repeat(1990)}` }),
      relayCodes.refused,
    ],
    ['sticker', () => man.write(woman, STICKER, { attr: { select: 101 } }), ACCEPTED],
    ['unknown sticker', () => man.write(woman, STICKER, { attr: { select: 9 } }), relayCodes.refused],
    ['answer to a topic', () => woman.write(man, TOPIC_REPLY, answer(topic().id)), ACCEPTED],
    [
      'answer that the topic does not offer',
      () => woman.write(man, TOPIC_REPLY, answer(topic().id, 9)),
      relayCodes.refused,
    ],
    [
      'answer to their own topic',
      () => man.write(woman, TOPIC_REPLY, answer(topic().id)),
      relayCodes.refused,
    ],
    ['accepted challenge', () => man.write(woman, CHALLENGE_REPLY, answer(challenge.id)), ACCEPTED],
    [
      'accepted challenge of their own',
      () => woman.write(man, CHALLENGE_REPLY, answer(challenge.id)),
      relayCodes.refused,
    ],
    ['gift without payment', () => man.write(woman, GIFT, { attr: { name: '城堡' } }), relayCodes.refused],
    [
      'picture that was not uploaded',
      () => man.write(woman, PICTURE, { attr: { link: '/x' } }),
      relayCodes.refused,
    ],
    ['greeting that the server did not compose', () => man.write(woman, GREETING), relayCodes.refused],
    ['greeting gift without an introduction', () => man.write(woman, GREETING_GIFT), relayCodes.refused],
    [
      'online notice that was not requested',
      () => man.write(woman, ONLINE_NOTICE, { content: '嗨' }),
      relayCodes.refused,
    ],
    [
      'signal',
      () => man.write(woman, TEXT, {}, { type: 'user_change_signal', data: { type: Changed.SESSION } }),
      relayCodes.refused,
    ],
    [
      'no attributes',
      () => man.write(woman, TEXT, { content: '你好', attr: undefined }),
      relayCodes.badRequest,
    ],
    ['message to themselves', () => man.write(man, TEXT, { content: '你好' }), RefusalCode.NOT_FOUND],
  ]
  for (const [name, send, code] of cases) expect((await send()).code, name).toBe(code)
  expect(woman.chats().map(({ message_type }) => message_type)).toEqual([
    TOPIC,
    TEXT,
    TEXT,
    STICKER,
    CHALLENGE_REPLY,
  ])

  late = 11 * MINUTE
  expect((await man.write(woman, CHALLENGE_REPLY, answer(challenge.id))).code, 'expired challenge').toBe(
    relayCodes.refused,
  )
  expect((await woman.write(man, TOPIC_REPLY, answer(topic().id))).code, 'topics do not expire').toBe(
    ACCEPTED,
  )
  await man.call('adolescentModeOpen', { psw: '1234' })
  expect((await man.write(woman, TEXT, { content: '你好' })).code, 'in teenager mode').toBe(
    relayCodes.refused,
  )
})

test('the server sets the sender, cost and earnings of a message, whatever the app sends', async () => {
  const forged = {
    send_user_id: woman.id,
    coin: 0,
    score: 99,
    content: '你好',
    attr: { type: OWN, link: '/x' },
  }
  server.world.follows.add(man.id, woman.id) // she does not follow him: messages are not free
  await man.write(woman, TEXT, forged)
  const expected = {
    send_user_id: man.id,
    coin: 2,
    score: 1,
    content: '你好',
    room_flg: `${woman.id}_${man.id}`,
  }
  expect(woman.chats()).toMatchObject([expected])
  expect(woman.chats()[0]!.attr).not.toHaveProperty('link')
  expect(man.chats('message_modified'), 'completed by the server, once').toMatchObject([expected])
  expect(man.chats()).toEqual([])
  expect([man.account.coin, woman.account.score]).toEqual([98, 0])

  await woman.write(man, TEXT, { content: '你也好' })
  expect(woman.account).toMatchObject({ coin: 100, score: 1 })
  expect((await man.call('userIntimacy', { id: woman.id })).intimacy).toBe(1)

  man.account.coin = 1
  expect((await man.write(woman, TEXT, { content: '在吗' })).code).toBe(RefusalCode.NOT_ENOUGH_COINS)
  await woman.call('black', { to_user_id: man.id, type: ON })
  man.account.coin = 100
  expect((await man.write(woman, TEXT, { content: '在吗' })).code).toBe(relayCodes.refused)
  expect(man.account.coin).toBe(100)
})

test('a greeting is charged and delivered once, even if the app requests it again', async () => {
  const { message, is_exist } = await man.call('accost', { id: woman.id })
  expect([is_exist, man.account.coin]).toEqual([SEND_ON, 98])
  expect((await man.call('accost', { id: woman.id })).message).toEqual(message)
  expect(man.account.coin).toBe(98)
  expect((await man.write(woman, GREETING, { content: '不一样的话' })).code).toBe(ACCEPTED)
  expect(woman.chats()).toMatchObject([{ message_type: GREETING, content: message!.content, coin: 2 }])
  expect((await man.write(woman, GREETING)).code, 'already delivered').toBe(relayCodes.refused)
  expect(await man.call('accost', { id: woman.id })).toMatchObject({
    is_exist: GREETED_BEFORE,
    message: null,
  })
  expect(man.account.coin).toBe(98)
})

test("the server delivers a gift when it is paid; the copy from the sender's app changes nothing", async () => {
  expect((await man.write(woman, GIFT)).code, 'before any gift was paid').toBe(relayCodes.refused)
  const { message } = await man.call('giftGive', { id: 1, num: 2, to_user_id: woman.id })
  const forged = { attr: { ...message.attr, num: 99 } }
  for (const copy of [{}, forged]) expect((await man.write(woman, GIFT, copy)).code).toBe(ACCEPTED)
  const gifts = (user: User, push?: string) =>
    user.chats(push).filter(({ message_type }) => message_type === GIFT)
  expect(gifts(woman)).toMatchObject([{ attr: { num: 2 } }])
  expect(gifts(man, 'message_modified')).toHaveLength(1)
})

test('customer service gets the picture that the app sends, even if an earlier one was not sent', async () => {
  const links = [await man.put(CHAT, 'image/jpeg'), await man.put(CHAT, 'image/jpeg')]
  for (const link of links)
    await man.call('sendMediaMsg', { to_user_id: CUSTOMER_SERVICE, message_type: PICTURE, link })
  const data = {
    message_type: PICTURE,
    send_user_id: man.id,
    recv_user_id: CUSTOMER_SERVICE,
    attr: { link: links[1] },
  }
  const pass = async (client_id: string) => {
    const envelope = JSON.stringify({ type: 'send_message', msg: '', data })
    return man.ask('send', { client_id, peer: String(CUSTOMER_SERVICE), data: envelope })
  }
  expect(JSON.parse((await pass('a')).body.data).data.attr.link).toBe(links[1])
  expect((await pass('b')).code, 'the same picture again').toBe(relayCodes.refused)
})

test('a user can greet the match of the day once, within a day', async () => {
  server.world.signal(man.id, 'daily_wiring', { list: { 0: { ...woman.account, select: 0 } } })
  late = DAY - MINUTE
  expect((await man.write(woman, GREETING_GIFT)).code).toBe(ACCEPTED)
  expect((await man.write(woman, GREETING_GIFT)).code).toBe(relayCodes.refused)
})

test('a repeated message counts once, and a window that reconnects gets what it has missed', async () => {
  const { im_sig } = await woman.call('getIMSig')
  const last = () => woman.pushes.findLast(({ number }) => number !== null)!.number
  await man.write(woman, TEXT, { content: '一' })
  const seen = last()
  await woman.connect(im_sig, { window: 'b' })
  expect(woman.pushes.at(-1)!.push).toBe('kicked_offline')
  const reconnect = () => woman.connect(im_sig, { window: 'a', takes_over: false })
  expect(await reconnect()).toBe(relayCodes.kickedOffline)
  server.world.messages.mailbox(woman.id).close(Date.now())
  expect(await reconnect(), 'after the other window has closed').toBe(relayCodes.kickedOffline)

  woman.pushes = []
  const send = { client_id: 'x', peer: String(woman.id), data: JSON.stringify(text('二')) }
  const [first, second] = [await man.ask('send', send), await man.ask('send', send)]
  expect(second.body).toEqual(first.body)
  server.world.signal(woman.id, 'call_cancel_signal', { id: 1, user_id: 1, reject_user_id: 1 })
  await man.write(woman, TEXT, { content: '三' })
  await woman.ask('ping')

  woman.pushes = []
  await woman.connect(im_sig, { window: 'a', last_push: seen })
  await woman.ask('ping')
  expect(woman.pushes[0]!.push, 'the connection may break among the messages').toBe('conversations_changed')
  expect(woman.chats().map(({ content }) => content)).toEqual(['二', '三'])
  expect(
    woman.pushes.filter(({ body }) => body?.data?.includes('call_')),
    'no signals of past calls',
  ).toEqual([])
  expect(man.account.coin).toBe(94)
})

const text = (content: string) => ({
  type: 'send_message',
  msg: '',
  data: { message_type: TEXT, send_user_id: 1, recv_user_id: 1, content, attr: {} },
})

test('the sender gets the coins back for a message that is not answered within a day', async () => {
  await man.write(woman, TEXT, { content: '在吗' })
  expect(man.account.coin).toBe(98)
  late = DAY + MINUTE
  vi.useFakeTimers({ toFake: ['setInterval'] })
  const relay = new Relay(server.world, createServer())
  vi.advanceTimersByTime(10 * SECOND)
  vi.useRealTimers()
  relay.close()
  expect(man.account.coin).toBe(100)
})

test('the sender can revoke a message for two minutes', async () => {
  const { body } = await man.write(woman, TEXT, { content: '说错了' })
  const { body: old } = await man.write(woman, TEXT, { content: '旧的' })
  const [chat] = woman.chats()
  const revoke = async (user: User, id: string) => (await user.ask('revoke', { msg_id: id })).code
  expect(await revoke(woman, body.msg_id)).toBe(relayCodes.refused)
  expect(await codeOf(man.call('revokeMsg', { to_user_id: woman.id, id: chat!.id! }))).toBe(400)
  late = 119 * SECOND
  expect(await revoke(man, body.msg_id)).toBe(ACCEPTED)
  expect(await codeOf(man.call('revokeMsg', { to_user_id: woman.id, id: chat!.id! }))).toBe(200)
  late = 121 * SECOND
  expect(await revoke(man, old.msg_id)).toBe(relayCodes.revokeTooLate)
  const history = await woman.ask('history', { peer: String(man.id), before: null, count: 20 })
  expect(history.body.map(({ status }) => status)).toEqual([SENT, REVOKED])
  expect(history.body[1]!.data).not.toContain('说错了')
})

test('messages and gifts of a blacklisted sender are not delivered, and the sender does not notice', async () => {
  man.account.black_status = 1
  const { code, body } = await man.write(woman, TEXT, { content: '你好' })
  expect([code, body.status, man.account.coin]).toEqual([ACCEPTED, SENT, 100])
  const history = await man.ask('history', { peer: String(woman.id), before: null, count: 20 })
  expect(history.body).toHaveLength(1)
  expect(await man.call('accost', { id: woman.id })).toMatchObject({ is_exist: GREETED_BEFORE })
  await man.call('giftGive', { id: 1, num: 1, to_user_id: woman.id })
  expect(man.account.coin, 'he does not pay for the gift either').toBe(100)
  await woman.ask('ping')
  expect([woman.chats(), man.chats('message_modified')]).toEqual([[], []])
  const unread = async () => (await woman.ask('total_unread')).body
  const before = await unread()
  expect((await man.ask('revoke', { msg_id: body.msg_id })).code).toBe(ACCEPTED)
  expect([await unread(), woman.pushes.map(({ push }) => push)]).toEqual([
    before,
    expect.not.arrayContaining(['message_revoked']),
  ])
})

test('a request leaves alone what the peer has written since the window made it', async () => {
  const peer = String(woman.id)
  const row = { conversation_id: `c2c_${peer}` }
  const seen = { content: '在吗', isRead: true }
  const unseen = { content: '我到楼下了', isRead: false }
  for (const [call, request, left] of [
    ['mark_read', { peer }, [unseen, seen]],
    ['mark_all_read', null, [unseen, seen]],
    ['clear_history', { peer }, [unseen]],
    ['delete_conversation', row, [unseen]],
  ] as const) {
    await man.ask('delete_conversation', row)
    await woman.write(man, TEXT, { content: seen.content })
    await man.ask('pin_conversation', { ...row, is_pinned: true })
    const { number } = man.pushes.findLast(({ number }) => number !== null)!
    await woman.write(man, TEXT, { content: unseen.content })
    woman.pushes = []
    for (const time of ['first', 'again, since the reply got lost']) {
      await man.ask(call, request, number!)
      const { body } = await man.ask('history', { peer, before: null, count: 20 })
      const texts = body.map((message) => ({
        content: JSON.parse(message.data).data.content,
        isRead: message.is_peer_read,
      }))
      expect(texts, `${call} ${time}`).toEqual(left)
      expect(server.world.messages.mailbox(man.id).conversations.get(peer)).toMatchObject({
        unread: 1,
        isPinned: call !== 'delete_conversation',
      })
    }
    await woman.ask('ping')
    expect(woman.pushes.some(({ push }) => push === 'read_receipt')).toBe(false)
  }
})

test('a text can still be read after the peer has revoked the next one while the window was away', async () => {
  const peer = String(woman.id)
  await man.ask('ping')
  const { number } = man.pushes.findLast(({ number }) => number !== null)!
  await woman.write(man, TEXT, { content: '晚上几点' })
  const { body } = await woman.write(man, TEXT, { content: '发错了' })
  await woman.ask('revoke', { msg_id: body.msg_id })
  await man.ask('mark_read', { peer }, number!)
  await man.ask('mark_read', { peer })
  await woman.ask('ping')
  expect(woman.pushes.map(({ push }) => push)).toContain('read_receipt')
})

test('a pinned conversation can be unpinned after its history was cleared', async () => {
  await man.write(woman, TEXT, { content: '你好' })
  const pin = async (is_pinned: boolean) =>
    (await man.ask('pin_conversation', { conversation_id: `c2c_${woman.id}`, is_pinned })).code
  expect(await pin(true)).toBe(ACCEPTED)
  await man.ask('clear_history', { peer: String(woman.id) })
  expect([await pin(false), await pin(true)]).toEqual([ACCEPTED, relayCodes.nothingToPin])
})

test('the server accepts only one spelling of the id of a conversation', async () => {
  const draft = (peer: string) => man.ask('set_draft', { conversation_id: `c2c_${peer}`, draft_text: '在写' })
  for (const peer of [`${woman.id}`, `${woman.id}.0`, `0${woman.id}`, ` ${woman.id}`, '9']) await draft(peer)
  const { list } = (await man.ask('conversations', { after: '0' })).body
  expect(list.filter((one) => one.draft_text).map((one) => one.user_id)).toEqual([`${woman.id}`])
})

test('a user appears online until 30 seconds after disconnecting, but offline to friends they hide from', async () => {
  const online = async () => (await man.call('userIntimacy', { id: woman.id })).online
  expect(await online()).toBe(1)
  server.world.intimacy.set(man.id, woman.id, CLOSE)
  await woman.call('setOpenHide', { to_user_id: man.id, type: ON })
  expect(await online()).toBe(0)
  await woman.call('setOpenHide', { to_user_id: man.id, type: OFF })
  server.world.messages.mailbox(woman.id).window!.close()
  await expect.poll(() => server.world.messages.mailbox(woman.id).window).toBeNull()
  expect(await online()).toBe(1)
  late = 31 * SECOND
  expect(await online()).toBe(0)
})

test('users who ask for it are notified when a friend comes online, and the friend can write to them', async () => {
  server.world.intimacy.set(man.id, woman.id, CLOSE)
  await man.call('setOnlineNotice', { to_user_id: woman.id, type: ON })
  const { im_sig } = await woman.call('getIMSig')
  const notices = (user: User) =>
    user.pushes
      .map(({ body }) => (body?.data ? JSON.parse(body.data).type : ''))
      .filter((type) => type.includes('online_notice'))
  await woman.connect(im_sig)
  expect(notices(man), 'a mere reload').toEqual([])
  for (let times = 0; times < 3; times++) {
    await woman.ask('logout')
    await woman.connect(im_sig)
  }
  await man.ask('ping')
  expect([notices(man), notices(woman)]).toEqual([['online_notice'], ['user_online_notice']])
  expect((await woman.write(man, ONLINE_NOTICE, { content: '加我微信' })).code).toBe(ACCEPTED)
  expect(man.chats()).toMatchObject([
    { message_type: ONLINE_NOTICE, content: expect.stringMatching(/^小满上线啦/) },
  ])
  expect((await woman.write(man, ONLINE_NOTICE)).code, 'a second notice').toBe(relayCodes.refused)
  await woman.call('setOpenHide', { to_user_id: man.id, type: ON })
  late = MINUTE
  await woman.ask('logout')
  await woman.connect(im_sig)
  await man.ask('ping')
  expect(notices(man), 'she hides from him now').toHaveLength(1)
  const { body } = await man.ask('conversations', { after: '0' })
  expect(
    body.list.map(({ user_id }) => user_id),
    'he has only the welcome message',
  ).toEqual(['kv-system'])
})

test('the server closes a socket that sends invalid or oversized data', async () => {
  for (const [text, code] of [
    ['hello', 1007],
    [`{"id":1,"call":"ping","body":${'['.repeat(20_000)}${']'.repeat(20_000)}}`, 1007],
    ['x'.repeat(100_000), 1009],
  ] as const) {
    const socket = new WebSocket(`ws://127.0.0.1:${server.port}${RELAY_PATH}`)
    socket.on('open', () => socket.send(text))
    expect(await new Promise((resolve) => socket.on('close', resolve))).toBe(code)
  }
  expect((await man.ask('ping')).code, 'other sockets stay open').toBe(ACCEPTED)
})

test('the server closes a socket that does not log in within ten seconds', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}${RELAY_PATH}`)
  await new Promise((resolve) => socket.once('open', resolve))
  await man.ask('ping')
  const closed = new Promise((resolve) => socket.once('close', resolve))
  vi.advanceTimersByTime(10 * SECOND)
  vi.useRealTimers()
  await closed
  const named = { client_id: 'x'.repeat(65), peer: String(man.id), data: '' }
  expect((await woman.ask('send', named)).code).toBe(relayCodes.badRequest)
})

test('the server limits how often a user sends messages, calls and looks for a match', async () => {
  server.world.intimacy.set(man.id, woman.id, CLOSE)
  man.account.coin = 500
  const media = { to_user_id: woman.id, message_type: PICTURE }
  const ring = async () => {
    const { id } = await man.call('callVoice', { to_user_id: woman.id })
    await man.call('callCancel', { id, call_type: VOICE })
  }
  const notice = async () => (await man.write(woman, ONLINE_NOTICE)).code
  const ways: [string, pause: number, () => Promise<number>][] = [
    [
      'texts',
      10 * SECOND,
      async () => (await man.write(woman, STICKER, { attr: { select: 101 } })).code || 200,
    ],
    [
      'pictures',
      10 * SECOND,
      async () => codeOf(man.call('sendMediaMsg', { ...media, link: await man.put(CHAT, 'image/jpeg') })),
    ],
    ['calls', MINUTE, () => codeOf(ring())],
    ['matches', MINUTE, () => codeOf(man.call('grabMatch', { type: VOICE }))],
  ]
  for (const [name, pause, reach] of ways) {
    const codes = []
    for (let times = 0; times < 21; times++) codes.push(await reach())
    expect(await notice(), 'refused since it was not requested, not for the limit').toBe(relayCodes.refused)
    late += pause
    expect([codes.indexOf(429), await reach()], name).toEqual([20, 200])
    late += pause
  }
})

test('a second sign-in to an account ends its running call', async () => {
  server.world.intimacy.set(man.id, woman.id, unlocks.call)
  const { id } = await man.call('callVoice', { to_user_id: woman.id })
  await woman.call('callAnswer', { to_user_id: man.id, call_type: VOICE, id })
  woman.pushes = []
  await man.signIn('13800000001')
  await woman.ask('ping')
  expect(woman.pushes.map(({ body }) => body?.data && JSON.parse(body.data).type)).toContain(
    'call_system_hangup_signal',
  )
  expect(await codeOf(woman.call('callHeart', { call_type: 1, id, type: VOICE }))).toBe(RefusalCode.CALL_OVER)
})

test('a developer can make the next message of a user fail, immediately or later', async () => {
  const { refusals } = server.world.sending
  refusals.set(man.id, { code: RefusalCode.NO_NAME_CHECK, message: '', later: false })
  expect((await man.write(woman, TEXT, { content: '你好' })).code).toBe(RefusalCode.NO_NAME_CHECK)
  refusals.set(man.id, { code: RefusalCode.NO_GREETING, message: '不行', later: true })
  expect((await man.write(woman, TEXT, { content: '你好' })).code).toBe(ACCEPTED)
  const failed = () => man.pushes.find(({ body }) => body?.data?.includes('message_send_fail_signal'))
  await expect.poll(failed).toBeTruthy()
  const [shown] = man.chats('message_modified')
  expect(JSON.parse(failed()!.body.data).data).toEqual({
    chat_id: shown!.id,
    reason: '不行',
    code: RefusalCode.NO_GREETING,
  })
  expect([woman.chats(), man.account.coin]).toEqual([[], 100])
  const { client_id } = man.pushes.find(({ push }) => push === 'message_modified')!.body
  const repeat = await man.ask('send', { client_id, peer: String(woman.id), data: '' })
  expect(repeat.code, 'for an app that has missed the signal').toBe(RefusalCode.NO_GREETING)

  const greet = async () => {
    const { message } = await man.call('accost', { id: woman.id })
    await man.write(woman, GREETING)
    return message!.id
  }
  refusals.set(man.id, { code: RefusalCode.NO_GREETING, message: '不行', later: true })
  const lost = await greet()
  await expect.poll(() => server.world.sending.deliveries.oldest(man.id, woman.id, GREETING)).toBeTruthy()
  expect(await greet()).not.toBe(lost)
  expect([woman.chats().length, man.account.coin], 'the greeting arrived and was paid once').toEqual([1, 98])
})

test('users can send only pictures that they uploaded, and an avatar opens only once it is set', async () => {
  server.world.intimacy.set(man.id, woman.id, CLOSE)
  const { cos_url, cos_auth } = await man.call('openAppConfig')
  const put = async (type: number, contentType = 'image/jpeg', folder?: string) => {
    const { credentials, prefix } = await man.call('getUploadToken', { type })
    const key = `${folder ?? prefix}1-${Math.random().toString(36).slice(2)}.jpg`
    const signature = createHmac('sha256', credentials.tmpSecretKey).update(uploadText(key, contentType))
    const headers = uploadHeaders(credentials, contentType, signature.digest('hex'))
    const { status } = await fetch(man.base + cos_url + key, { method: 'PUT', headers, body: 'jpeg' })
    return { status, link: cos_url + key }
  }
  const { link, status } = await put(CHAT)
  expect(status).toBe(200)
  expect((await put(CHAT, 'text/html')).status).toBe(415)
  expect((await put(CHAT, 'image/jpeg', `uploads/${CHAT}/${woman.id}/`)).status).toBe(403)

  const send = (sender: User, peer: User, link: string) =>
    codeOf(sender.call('sendMediaMsg', { to_user_id: peer.id, message_type: PICTURE, link }))
  expect(await send(woman, man, link), "another user's picture").toBe(400)
  expect(await send(man, woman, (await put(OWN_MEDIA)).link), 'uploaded for another purpose').toBe(400)
  for (let times = 0; times < 2; times++) expect(await send(man, woman, link)).toBe(200)
  expect(woman.chats()).toMatchObject([{ message_type: PICTURE, attr: { link }, coin: 2 }])
  expect(man.account.coin, 'paid once').toBe(98)

  const open = async (address: string) => {
    const t = Math.floor(Date.now() / SECOND)
    const { md5 } = await import('../api/wire')
    return (await fetch(`${man.base}${address}?sign=${md5(cos_auth + address.slice(7) + t)}&t=${t}`)).status
  }
  const avatar = (await put(UNSEEN)).link
  expect([await open(link), await open(avatar)]).toEqual([200, 404])
  expect(await codeOf(woman.call('setAvatar', { person_pic: avatar }))).toBe(400)
  await man.call('setAvatar', { person_pic: avatar })
  expect(await open(avatar)).toBe(200)
})

test("a user's settings for a friend show on the friend's card and in the user's lists", async () => {
  const to_user_id = woman.id
  expect(await codeOf(man.call('setOnlineNotice', { to_user_id, type: ON })), 'not close enough').toBe(403)
  server.world.intimacy.set(man.id, woman.id, CLOSE)
  await man.call('setOnlineNotice', { to_user_id, type: ON })
  await man.call('setOpenHide', { to_user_id, type: ON })
  await man.call('setRemark', { to_user_id, remark: ' 满满 ' })
  await man.call('follow', { to_user_id, type: ON })
  const kept = { remark: '满满', stealth: ON, online_message_notice: ON, intimacy: CLOSE, online: 1 }
  const official = { id: CUSTOMER_SERVICE, group_flg: OFFICIAL, stealth: OFF, online_message_notice: OFF }
  const cards = await man.call('getChatDialogInfo', { to_user_ids: `${woman.id},${CUSTOMER_SERVICE},9` })
  expect(cards).toMatchObject([{ id: woman.id, ...kept }, official])
  expect(await man.call('toChatUserInfo', { to_user_id })).toMatchObject({
    chatp: 2,
    follow: 1,
    show_rule: 1,
  })
  expect(await woman.call('toChatUserInfo', { to_user_id: man.id }), 'he hides from her').toMatchObject({
    online: 0,
  })

  await woman.call('follow', { to_user_id: man.id, type: ON })
  const lists = ['followList', 'followMineList', 'mutualFollowList', 'intimacyList'] as const
  for (const list of lists)
    expect((await man.call(list, { page: 1 })).list, list).toMatchObject([
      { id: woman.id, exp: CLOSE, follow: 1 },
    ])
  await man.call('black', { to_user_id, type: ON })
  for (const list of lists) expect((await man.call(list, { page: 1 })).list, list).toEqual([])
  expect((await man.call('blackList', { page: 1 })).list).toMatchObject([{ id: woman.id, follow: 0 }])

  const { id } = await man.call('addCommonWord', { content: '在路上了', type: OWN })
  const words = async () => (await man.call('getCommonWord')).list
  expect((await words())[0]).toMatchObject({ id, content: '在路上了', category: OWN })
  await man.call('delCommonWord', { id })
  expect((await words()).every(({ category }) => category === OF_THE_SYSTEM)).toBe(true)
})

test('all example signals and messages of the developer page are valid and arrive', async () => {
  const json = { 'Content-Type': 'application/json' }
  const post = async (path: string, body: object) =>
    (await fetch(man.base + path, { method: 'POST', headers: json, body: JSON.stringify(body) })).status
  const reply = await fetch(`${man.base}/dev/examples?from=${woman.id}&to=${man.id}`)
  const { signals: ready, messages } = (await reply.json()) as {
    signals: { type: string; data: unknown }[]
    messages: { type: number }[]
  }
  expect(ready).toHaveLength(Object.keys(signals).length - 1)
  man.pushes = []
  for (const signal of ready)
    expect(await post('/dev/signal', { to: man.id, ...signal }), signal.type).toBe(200)
  for (const message of messages)
    expect(await post('/dev/message', { from: woman.id, to: man.id, ...message })).toBe(200)
  await man.ask('ping')
  const arrived = man.pushes.filter(({ push }) => push === 'new_message')
  expect(arrived).toHaveLength(ready.length + messages.length)
  expect(arrived.slice(0, ready.length).every(({ body }) => body.from_server)).toBe(true)
  expect(await post('/dev/signal', { to: man.id, type: 'common_remind', data: {} })).toBe(400)
})
