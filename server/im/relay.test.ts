import { createHmac } from 'node:crypto'
import { createServer } from 'node:http'
import { RefusalCode } from '@contract/codes'
import { signals } from '@contract/signals'
import type { Infer } from '@contract/codec'
import type { IMChatData } from '@contract/records/im'
import { type ImMessage, RELAY_PATH, type RelayCalls, relayCodes } from '@contract/relay'
import { uploadHeaders, uploadText } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'
import { DAY, MINUTE, SECOND } from '../time'
import { Relay } from './relay'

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
  ): Promise<{ code: number; body: Infer<RelayCalls[K]['reply']> }> {
    const id = this.#replies.size + 1
    this.#socket.send(JSON.stringify({ id, call, body }))
    return new Promise((resolve) => this.#replies.set(id, resolve))
  }

  async write(peer: User, kind: number, more: Partial<IMChatData> = {}, envelope: object = {}) {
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

async function user(mobile: string, nickname: string, sex: 2 | 3): Promise<User> {
  const client = new User(server)
  await client.signUp(mobile, nickname, sex)
  expect(await client.connect((await client.call('getIMSig')).im_sig)).toBe(0)
  return client
}

beforeEach(async () => {
  late = 0
  server = await startServer({ port: 0, appDir: '.', people: 0, now: () => Date.now() + late })
  man = await user('13800000001', '周一', 2)
  woman = await user('13800000002', '小满', 3)
})
afterEach(() => server.close())

test('whoever has come to the message service no longer corrects his first profile', async () => {
  const newcomer = new User(server)
  await newcomer.signUp('13800000003', '阿泽', 2)
  await newcomer.connect((await newcomer.signIn('13800000003')).im_sig)
  await newcomer.signUp('13800000003', '阿泽', 3)
  expect(newcomer.account.sex).toBe(2)
})

test('users send chat messages of their own kinds, and nothing else', async () => {
  const topic = () => woman.chats().findLast(({ message_type }) => message_type === 16)!
  await man.write(woman, 16)
  server.world.sending.deliver(
    server.world.sending.make(woman.account, man.account, {
      kind: 26,
      content: '',
      attr: { dice: 3, ex: Math.floor(Date.now() / SECOND) + 600 },
    }),
  )
  await man.ask('ping')
  const challenge = man.chats()[0]!
  const answer = (id: number | null, select = 1) => ({ attr: { chat_id: id, select } })
  const cases: [string, () => Promise<{ code: number }>, number][] = [
    ['text', () => man.write(woman, 1, { content: '你好' }), 0],
    ['blank text', () => man.write(woman, 1, { content: '  ' }), relayCodes.refused],
    ['letters with marks', () => man.write(woman, 1, { content: 'ก\u0E31'.repeat(500) }), 0],
    [
      'a letter full of marks',
      () => man.write(woman, 1, { content: `ก${'\u0E31'.repeat(1990)}` }),
      relayCodes.refused,
    ],
    ['sticker', () => man.write(woman, 14, { attr: { select: 101 } }), 0],
    ['unknown sticker', () => man.write(woman, 14, { attr: { select: 9 } }), relayCodes.refused],
    ['answer to a topic', () => woman.write(man, 17, answer(topic().id)), 0],
    ['answer without that option', () => woman.write(man, 17, answer(topic().id, 9)), relayCodes.refused],
    ['answer to the own topic', () => man.write(woman, 17, answer(topic().id)), relayCodes.refused],
    ['accepted challenge', () => man.write(woman, 27, answer(challenge.id)), 0],
    ['accepted own challenge', () => woman.write(man, 27, answer(challenge.id)), relayCodes.refused],
    ['gift that nobody paid', () => man.write(woman, 11, { attr: { name: '城堡' } }), relayCodes.refused],
    ['picture of somewhere', () => man.write(woman, 5, { attr: { link: '/x' } }), relayCodes.refused],
    ['greeting not made', () => man.write(woman, 6), relayCodes.refused],
    ['gift without an offer', () => man.write(woman, 30), relayCodes.refused],
    ['notice without an offer', () => man.write(woman, 31, { content: '嗨' }), relayCodes.refused],
    [
      'signal',
      () => man.write(woman, 1, {}, { type: 'user_change_signal', data: { type: 9 } }),
      relayCodes.refused,
    ],
    ['no attributes', () => man.write(woman, 1, { content: '你好', attr: undefined }), relayCodes.badRequest],
    ['to oneself', () => man.write(man, 1, { content: '你好' }), RefusalCode.NOT_FOUND],
  ]
  for (const [name, send, code] of cases) expect((await send()).code, name).toBe(code)
  expect(woman.chats().map(({ message_type }) => message_type)).toEqual([16, 1, 1, 14, 27])

  late = 11 * MINUTE
  expect((await man.write(woman, 27, answer(challenge.id))).code, 'expired').toBe(relayCodes.refused)
  expect((await woman.write(man, 17, answer(topic().id))).code, 'topics stay open').toBe(0)
  await man.call('adolescentModeOpen', { psw: '1234' })
  expect((await man.write(woman, 1, { content: '你好' })).code, 'teenager mode').toBe(relayCodes.refused)
})

test('the server says who wrote, what it cost and what it earned', async () => {
  const forged = {
    send_user_id: woman.id,
    coin: 0,
    score: 99,
    content: '你好',
    attr: { type: 1, link: '/x' },
  }
  server.world.follows.add(man.id, woman.id) // she does not follow him: messages are not free
  await man.write(woman, 1, forged)
  const expected = {
    send_user_id: man.id,
    coin: 2,
    score: 1,
    content: '你好',
    room_flg: `${woman.id}_${man.id}`,
  }
  expect(woman.chats()).toMatchObject([expected])
  expect(woman.chats()[0]!.attr).not.toHaveProperty('link')
  expect(man.chats('message_modified'), 'once, completed').toMatchObject([expected])
  expect(man.chats()).toEqual([])
  expect([man.account.coin, woman.account.score]).toEqual([98, 0])

  await woman.write(man, 1, { content: '你也好' })
  expect(woman.account).toMatchObject({ coin: 100, score: 1 })
  expect((await man.call('userIntimacy', { id: woman.id })).intimacy).toBe(1)

  man.account.coin = 1
  expect((await man.write(woman, 1, { content: '在吗' })).code).toBe(120006)
  await woman.call('black', { to_user_id: man.id, type: 1 })
  man.account.coin = 100
  expect((await man.write(woman, 1, { content: '在吗' })).code).toBe(relayCodes.refused)
  expect(man.account.coin).toBe(100)
})

test('a greeting is charged once, however often it is asked for, and arrives once', async () => {
  const { message, is_exist } = await man.call('accost', { id: woman.id })
  expect([is_exist, man.account.coin]).toEqual([0, 98])
  expect((await man.call('accost', { id: woman.id })).message).toEqual(message)
  expect(man.account.coin).toBe(98)
  expect((await man.write(woman, 6, { content: '不一样的话' })).code).toBe(0)
  expect(woman.chats()).toMatchObject([{ message_type: 6, content: message!.content, coin: 2 }])
  expect((await man.write(woman, 6)).code, 'delivered').toBe(relayCodes.refused)
  expect(await man.call('accost', { id: woman.id })).toMatchObject({ is_exist: 1, message: null })
  expect(man.account.coin).toBe(98)
})

test('a gift arrives when it is paid; the copy that its sender passes on is only answered', async () => {
  expect((await man.write(woman, 11)).code, 'never given').toBe(relayCodes.refused)
  const { message } = await man.call('giftGive', { id: 1, num: 2, to_user_id: woman.id })
  const forged = { attr: { ...message.attr, num: 99 } }
  for (const copy of [{}, forged]) expect((await man.write(woman, 11, copy)).code).toBe(0)
  const gifts = (user: User, push?: string) =>
    user.chats(push).filter(({ message_type }) => message_type === 11)
  expect(gifts(woman)).toMatchObject([{ attr: { num: 2 } }])
  expect(gifts(man, 'message_modified')).toHaveLength(1)
})

test('the official account gets the picture that its sender passes on, whatever failed before', async () => {
  const OFFICIAL = 1001
  const links = [await man.put(2, 'image/jpeg'), await man.put(2, 'image/jpeg')]
  for (const link of links) await man.call('sendMediaMsg', { to_user_id: OFFICIAL, message_type: 5, link })
  const data = { message_type: 5, send_user_id: man.id, recv_user_id: OFFICIAL, attr: { link: links[1] } }
  const pass = async (client_id: string) => {
    const envelope = JSON.stringify({ type: 'send_message', msg: '', data })
    return man.ask('send', { client_id, peer: String(OFFICIAL), data: envelope })
  }
  expect(JSON.parse((await pass('a')).body.data).data.attr.link).toBe(links[1])
  expect((await pass('b')).code, 'once').toBe(relayCodes.refused)
})

test('whoever was shown as the match of the day can be greeted until the next one, once', async () => {
  server.world.signal(man.id, 'daily_wiring', { list: { 0: { ...woman.account, select: 0 } } })
  late = DAY - MINUTE
  expect((await man.write(woman, 30)).code).toBe(0)
  expect((await man.write(woman, 30)).code).toBe(relayCodes.refused)
})

test('a repeated send is answered as before, and a window that was away gets the gap', async () => {
  const { im_sig } = await woman.call('getIMSig')
  const last = () => woman.pushes.findLast(({ number }) => number !== null)!.number
  await man.write(woman, 1, { content: '一' })
  const seen = last()
  await woman.connect(im_sig, { window: 'b' })
  expect(woman.pushes.at(-1)!.push).toBe('kicked_offline')
  expect(await woman.connect(im_sig, { window: 'a', takes_over: false })).toBe(relayCodes.kickedOffline)

  woman.pushes = []
  const send = { client_id: 'x', peer: String(woman.id), data: JSON.stringify(text('二')) }
  const [first, second] = [await man.ask('send', send), await man.ask('send', send)]
  expect(second.body).toEqual(first.body)
  server.world.signal(woman.id, 'call_cancel_signal', { id: 1, user_id: 1, reject_user_id: 1 })
  await man.write(woman, 1, { content: '三' })
  await woman.ask('ping')

  woman.pushes = []
  await woman.connect(im_sig, { window: 'a', last_push: seen })
  await woman.ask('ping')
  expect(woman.chats().map(({ content }) => content)).toEqual(['二', '三'])
  expect(
    woman.pushes.filter(({ body }) => body?.data?.includes('call_')),
    'no call of the past',
  ).toEqual([])
  expect(man.account.coin).toBe(94)
})

const text = (content: string) => ({
  type: 'send_message',
  msg: '',
  data: { message_type: 1, send_user_id: 1, recv_user_id: 1, content, attr: {} },
})

test('what nobody has answered for a day is given back', async () => {
  await man.write(woman, 1, { content: '在吗' })
  expect(man.account.coin).toBe(98)
  late = DAY + MINUTE
  vi.useFakeTimers({ toFake: ['setInterval'] })
  const relay = new Relay(server.world, createServer())
  vi.advanceTimersByTime(10 * SECOND)
  vi.useRealTimers()
  relay.close()
  expect(man.account.coin).toBe(100)
})

test('a message can be revoked by its sender for two minutes', async () => {
  const { body } = await man.write(woman, 1, { content: '说错了' })
  const { body: old } = await man.write(woman, 1, { content: '旧的' })
  const [chat] = woman.chats()
  const revoke = async (user: User, id: string) => (await user.ask('revoke', { msg_id: id })).code
  expect(await revoke(woman, body.msg_id)).toBe(relayCodes.refused)
  expect(await codeOf(man.call('revokeMsg', { to_user_id: woman.id, id: chat!.id! }))).toBe(400)
  late = 119 * SECOND
  expect(await revoke(man, body.msg_id)).toBe(0)
  expect(await codeOf(man.call('revokeMsg', { to_user_id: woman.id, id: chat!.id! }))).toBe(200)
  late = 121 * SECOND
  expect(await revoke(man, old.msg_id)).toBe(relayCodes.revokeTooLate)
  const history = await woman.ask('history', { peer: String(man.id), before: null, count: 20 })
  expect(history.body.map(({ status }) => status)).toEqual([2, 6])
  expect(history.body[1]!.data).not.toContain('说错了')
})

test('nobody hears a blacklisted sender, who notices nothing', async () => {
  man.account.black_status = 1
  const { code, body } = await man.write(woman, 1, { content: '你好' })
  expect([code, body.status, man.account.coin]).toEqual([0, 2, 100])
  const history = await man.ask('history', { peer: String(woman.id), before: null, count: 20 })
  expect(history.body).toHaveLength(1)
  await man.call('giftGive', { id: 1, num: 1, to_user_id: woman.id })
  expect(man.account.coin, 'nor does he pay for a gift').toBe(100)
  await woman.ask('ping')
  expect([woman.chats(), man.chats('message_modified')]).toEqual([[], []])
  const unread = async () => (await woman.ask('total_unread')).body
  const before = await unread()
  expect((await man.ask('revoke', { msg_id: body.msg_id })).code).toBe(0)
  expect([await unread(), woman.pushes.map(({ push }) => push)]).toEqual([
    before,
    expect.not.arrayContaining(['message_revoked']),
  ])
})

test('a pinned conversation can be let go, also after its history was cleared', async () => {
  await man.write(woman, 1, { content: '你好' })
  const pin = async (is_pinned: boolean) =>
    (await man.ask('pin_conversation', { conversation_id: `c2c_${woman.id}`, is_pinned })).code
  expect(await pin(true)).toBe(0)
  await man.ask('clear_history', { peer: String(woman.id) })
  expect([await pin(false), await pin(true)]).toEqual([0, relayCodes.nothingToPin])
})

test('a conversation has one name', async () => {
  const draft = (peer: string) => man.ask('set_draft', { conversation_id: `c2c_${peer}`, draft_text: '在写' })
  for (const peer of [`${woman.id}`, `${woman.id}.0`, `0${woman.id}`, ` ${woman.id}`, '9']) await draft(peer)
  const { list } = (await man.ask('conversations', { after: '0' })).body
  expect(list.filter((one) => one.draft_text).map((one) => one.user_id)).toEqual([`${woman.id}`])
})

test('presence follows the socket with half a minute of grace, and hides where it is asked to', async () => {
  const online = async () => (await man.call('userIntimacy', { id: woman.id })).online
  expect(await online()).toBe(1)
  server.world.intimacy.set(man.id, woman.id, 50)
  await woman.call('setOpenHide', { to_user_id: man.id, type: 1 })
  expect(await online()).toBe(0)
  await woman.call('setOpenHide', { to_user_id: man.id, type: 2 })
  server.world.messages.mailbox(woman.id).window!.close()
  await expect.poll(() => server.world.messages.mailbox(woman.id).window).toBeNull()
  expect(await online()).toBe(1)
  late = 31 * SECOND
  expect(await online()).toBe(0)
})

test('who asked for it hears that somebody comes online, from the server and from the friend', async () => {
  server.world.intimacy.set(man.id, woman.id, 50)
  await man.call('setOnlineNotice', { to_user_id: woman.id, type: 1 })
  const { im_sig } = await woman.call('getIMSig')
  const notices = (user: User) =>
    user.pushes
      .map(({ body }) => (body?.data ? JSON.parse(body.data).type : ''))
      .filter((type) => type.includes('online_notice'))
  await woman.connect(im_sig)
  expect(notices(man), 'only a reload').toEqual([])
  for (let times = 0; times < 3; times++) {
    await woman.ask('logout')
    await woman.connect(im_sig)
  }
  await man.ask('ping')
  expect([notices(man), notices(woman)]).toEqual([['online_notice'], ['user_online_notice']])
  expect((await woman.write(man, 31, { content: '加我微信' })).code).toBe(0)
  expect(man.chats()).toMatchObject([{ message_type: 31, content: expect.stringMatching(/^小满上线啦/) }])
  expect((await woman.write(man, 31)).code, 'once').toBe(relayCodes.refused)
  await woman.call('setOpenHide', { to_user_id: man.id, type: 1 })
  late = MINUTE
  await woman.ask('logout')
  await woman.connect(im_sig)
  await man.ask('ping')
  expect(notices(man), 'she hides from him now').toHaveLength(1)
  const { body } = await man.ask('conversations', { after: '0' })
  expect(
    body.list.map(({ user_id }) => user_id),
    'nothing but the welcome',
  ).toEqual(['kv-system'])
})

test('a socket that talks nonsense is closed', async () => {
  for (const [text, code] of [
    ['hello', 1007],
    [`{"id":1,"call":"ping","body":${'['.repeat(20_000)}${']'.repeat(20_000)}}`, 1007],
    ['x'.repeat(100_000), 1009],
  ] as const) {
    const socket = new WebSocket(`ws://127.0.0.1:${server.port}${RELAY_PATH}`)
    socket.on('open', () => socket.send(text))
    expect(await new Promise((resolve) => socket.on('close', resolve))).toBe(code)
  }
  expect((await man.ask('ping')).code, 'the others stay').toBe(0)
})

test('a window has ten seconds to log in', async () => {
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

test('nobody is written to, called or asked for a match more often than anybody does in earnest', async () => {
  server.world.intimacy.set(man.id, woman.id, 50)
  man.account.coin = 500
  const media = { to_user_id: woman.id, message_type: 5 }
  const ring = async () => {
    const { id } = await man.call('callVoice', { to_user_id: woman.id })
    await man.call('callCancel', { id, call_type: 2 })
  }
  const notice = async () => (await man.write(woman, 31)).code
  const ways: [string, pause: number, () => Promise<number>][] = [
    ['texts', 10 * SECOND, async () => (await man.write(woman, 14, { attr: { select: 101 } })).code || 200],
    [
      'pictures',
      10 * SECOND,
      async () => codeOf(man.call('sendMediaMsg', { ...media, link: await man.put(2, 'image/jpeg') })),
    ],
    ['calls', MINUTE, () => codeOf(ring())],
    ['matches', MINUTE, () => codeOf(man.call('grabMatch', { type: 2 }))],
  ]
  for (const [name, pause, reach] of ways) {
    const codes = []
    for (let times = 0; times < 21; times++) codes.push(await reach())
    expect(await notice(), 'nobody has asked for one, but their number does not matter').toBe(
      relayCodes.refused,
    )
    late += pause
    expect([codes.indexOf(429), await reach()], name).toEqual([20, 200])
    late += pause
  }
})

test('a second sign-in ends the call of the first one', async () => {
  server.world.intimacy.set(man.id, woman.id, 5)
  const { id } = await man.call('callVoice', { to_user_id: woman.id })
  await woman.call('callAnswer', { to_user_id: man.id, call_type: 2, id })
  woman.pushes = []
  await man.signIn('13800000001')
  await woman.ask('ping')
  expect(woman.pushes.map(({ body }) => body?.data && JSON.parse(body.data).type)).toContain(
    'call_system_hangup_signal',
  )
  expect(await codeOf(woman.call('callHeart', { call_type: 1, id, type: 2 }))).toBe(20920)
})

test('a message fails at once or later when that was asked for', async () => {
  const { refusals } = server.world.sending
  refusals.set(man.id, { code: 120021, message: '', later: false })
  expect((await man.write(woman, 1, { content: '你好' })).code).toBe(120021)
  refusals.set(man.id, { code: 120013, message: '不行', later: true })
  expect((await man.write(woman, 1, { content: '你好' })).code).toBe(0)
  const failed = () => man.pushes.find(({ body }) => body?.data?.includes('message_send_fail_signal'))
  await expect.poll(failed).toBeTruthy()
  const [shown] = man.chats('message_modified')
  expect(JSON.parse(failed()!.body.data).data).toEqual({ chat_id: shown!.id, reason: '不行', code: 120013 })
  expect([woman.chats(), man.account.coin]).toEqual([[], 100])
  const { client_id } = man.pushes.find(({ push }) => push === 'message_modified')!.body
  const repeat = await man.ask('send', { client_id, peer: String(woman.id), data: '' })
  expect(repeat.code, 'who has missed the signal').toBe(120013)

  const greet = async () => {
    const { message } = await man.call('accost', { id: woman.id })
    await man.write(woman, 6)
    return message!.id
  }
  refusals.set(man.id, { code: 120013, message: '不行', later: true })
  const lost = await greet()
  await expect.poll(() => server.world.sending.deliveries.oldest(man.id, woman.id, 6)).toBeTruthy()
  expect(await greet()).not.toBe(lost)
  expect([woman.chats().length, man.account.coin], 'the greeting, paid once').toEqual([1, 98])
})

test('a picture message needs an own upload, and an avatar is seen once it is named', async () => {
  server.world.intimacy.set(man.id, woman.id, 50)
  const { cos_url, cos_auth } = await man.call('openAppConfig')
  const put = async (type: number, contentType = 'image/jpeg', folder?: string) => {
    const { credentials, prefix } = await man.call('getUploadToken', { type })
    const key = `${folder ?? prefix}1-${Math.random().toString(36).slice(2)}.jpg`
    const signature = createHmac('sha256', credentials.tmpSecretKey).update(uploadText(key, contentType))
    const headers = uploadHeaders(credentials, contentType, signature.digest('hex'))
    const { status } = await fetch(man.base + cos_url + key, { method: 'PUT', headers, body: 'jpeg' })
    return { status, link: cos_url + key }
  }
  const { link, status } = await put(2)
  expect(status).toBe(200)
  expect((await put(2, 'text/html')).status).toBe(415)
  expect((await put(2, 'image/jpeg', `uploads/2/${woman.id}/`)).status).toBe(403)

  const send = (sender: User, peer: User, link: string) =>
    codeOf(sender.call('sendMediaMsg', { to_user_id: peer.id, message_type: 5, link }))
  expect(await send(woman, man, link), "somebody else's").toBe(400)
  expect(await send(man, woman, (await put(5)).link), 'another purpose').toBe(400)
  for (let times = 0; times < 2; times++) expect(await send(man, woman, link)).toBe(200)
  expect(woman.chats()).toMatchObject([{ message_type: 5, attr: { link }, coin: 2 }])
  expect(man.account.coin, 'paid once').toBe(98)

  const open = async (address: string) => {
    const t = Math.floor(Date.now() / SECOND)
    const { md5 } = await import('../api/wire')
    return (await fetch(`${man.base}${address}?sign=${md5(cos_auth + address.slice(7) + t)}&t=${t}`)).status
  }
  const avatar = (await put(1)).link
  expect([await open(link), await open(avatar)]).toEqual([200, 404])
  expect(await codeOf(woman.call('setAvatar', { person_pic: avatar }))).toBe(400)
  await man.call('setAvatar', { person_pic: avatar })
  expect(await open(avatar)).toBe(200)
})

test('what a user keeps about others shows on their cards and in his lists', async () => {
  const to_user_id = woman.id
  expect(await codeOf(man.call('setOnlineNotice', { to_user_id, type: 1 })), 'not close enough').toBe(403)
  server.world.intimacy.set(man.id, woman.id, 50)
  await man.call('setOnlineNotice', { to_user_id, type: 1 })
  await man.call('setOpenHide', { to_user_id, type: 1 })
  await man.call('setRemark', { to_user_id, remark: ' 满满 ' })
  await man.call('follow', { to_user_id, type: 1 })
  const kept = { remark: '满满', stealth: 1, online_message_notice: 1, intimacy: 50, online: 1 }
  const official = { id: 1001, group_flg: 3, stealth: 2, online_message_notice: 2 }
  const cards = await man.call('getChatDialogInfo', { to_user_ids: `${woman.id},1001,9` })
  expect(cards).toMatchObject([{ id: woman.id, ...kept }, official])
  expect(await man.call('toChatUserInfo', { to_user_id })).toMatchObject({
    chatp: 2,
    follow: 1,
    show_rule: 1,
  })
  expect(await woman.call('toChatUserInfo', { to_user_id: man.id }), 'he hides').toMatchObject({ online: 0 })

  await woman.call('follow', { to_user_id: man.id, type: 1 })
  const lists = ['followList', 'followMineList', 'mutualFollowList', 'intimacyList'] as const
  for (const list of lists)
    expect((await man.call(list, { page: 1 })).list, list).toMatchObject([
      { id: woman.id, exp: 50, follow: 1 },
    ])
  await man.call('black', { to_user_id, type: 1 })
  for (const list of lists) expect((await man.call(list, { page: 1 })).list, list).toEqual([])
  expect((await man.call('blackList', { page: 1 })).list).toMatchObject([{ id: woman.id, follow: 0 }])

  const { id } = await man.call('addCommonWord', { content: '在路上了', type: 1 })
  const words = async () => (await man.call('getCommonWord')).list
  expect((await words())[0]).toMatchObject({ id, content: '在路上了', category: 1 })
  await man.call('delCommonWord', { id })
  expect((await words()).every(({ category }) => category === 2)).toBe(true)
})

test('every example of the developer page is valid and arrives', async () => {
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
