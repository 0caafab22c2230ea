import { FEMALE, MALE, MessageKind, SENT, type Sex } from '@contract/codes'
import { RelayRequest, relayCodes } from '@contract/relay'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { RateLimit } from '../../../server/api/rateLimit'
import { startServer } from '../../../server/start'
import { TestClient } from '../../../server/testClient'
import { ImClient } from './imClient'
import type { Network, SocketEvents } from './network'

interface Line extends SocketEvents {
  requests: { id: number; call: string; body: Record<string, unknown> }[]
}

/** A relay that answers only what a test tells it to. */
class FakeRelay implements Network {
  lines: Line[] = []
  wake: (() => void) | null = null

  open(events: SocketEvents) {
    const line: Line = { ...events, requests: [] }
    this.lines.push(line)
    return { send: (text: string) => line.requests.push(RelayRequest.read(JSON.parse(text))), close() {} }
  }

  onWake(listener: () => void) {
    this.wake = listener
    return () => (this.wake = null)
  }

  get line(): Line {
    return this.lines.at(-1)!
  }

  reply(id: number, body: unknown, code = 0) {
    this.line.received(JSON.stringify({ id, code, desc: '', body }))
  }

  push(push: string, number: number | null, body: unknown) {
    this.line.received(JSON.stringify({ push, number, body }))
  }

  acceptLogin(push = 0) {
    this.line.opened()
    this.reply(0, { push, missed_lost: false })
  }
}

const message = (client_id: string) => ({
  msg_id: '1',
  seq: 1,
  sender: '1',
  receiver: '2',
  timestamp: 1,
  data: '',
  status: SENT,
  is_peer_read: false,
  from_server: false,
  client_id,
})

let relay: FakeRelay
let client: ImClient

beforeEach(() => {
  vi.useFakeTimers()
  relay = new FakeRelay()
  client = new ImClient(relay)
})
afterEach(() => vi.useRealTimers())

test('the app reconnects after growing pauses, or immediately when the network is back', async () => {
  const login = client.login('1', 'sig')
  relay.line.closed()
  expect(await login).toMatchObject({ code: relayCodes.notConnected })
  const waits = []
  for (let time = 0, lines = 1; waits.length < 4; vi.advanceTimersByTime(100), time += 100) {
    if (relay.lines.length === lines) continue
    waits.push(time)
    time = 0
    lines = relay.lines.length
    relay.line.closed()
  }
  expect(waits).toEqual([500, 1000, 2000, 4000])
  const tries = relay.lines.length
  relay.wake!()
  expect(relay.lines).toHaveLength(tries + 1)

  relay.line.opened()
  relay.reply(0, null, relayCodes.signatureExpired)
  const again = client.login('1', 'new')
  relay.acceptLogin()
  expect(await again).toMatchObject({ code: 0 })
  expect(relay.line.requests[0]!.body).toMatchObject({ user_sig: 'new', last_push: null })
})

test('after a lost connection, an unanswered message is sent again with the same client_id', async () => {
  void client.login('1', 'sig')
  relay.acceptLogin(4)
  const sent = client.sendCustom('2', 'text')
  const [, first] = relay.line.requests
  relay.push('message_revoked', 5, { msg_id: 'a' })
  relay.line.closed()
  vi.advanceTimersByTime(500)
  relay.acceptLogin(5)
  const [login, second] = relay.line.requests
  expect(login!.body).toMatchObject({ last_push: 5, takes_over: false })
  expect(second).toEqual(first)
  expect(second, 'what the window knew at first').toMatchObject({ last_push: 4 })
  relay.reply(second!.id, message(String(second!.body.client_id)))
  expect(await sent).toMatchObject({ code: 0, data: { client_id: first!.body.client_id } })
})

test('a message that may have arrived waits for an answer, one that was never sent fails', async () => {
  void client.login('1', 'sig')
  relay.acceptLogin()
  const out = client.sendCustom('2', 'text')
  const [, first] = relay.line.requests
  vi.advanceTimersByTime(13_000)
  const held = client.sendCustom('2', 'another')
  vi.advanceTimersByTime(60_000)
  expect(await held).toMatchObject({ code: relayCodes.notConnected })
  relay.acceptLogin()
  expect(relay.line.requests.slice(1)).toEqual([first])
  relay.reply(first!.id, message(String(first!.body.client_id)))
  expect(await out).toMatchObject({ code: 0 })
})

test('a repeated push is ignored, and an unreadable one does not stop the next', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const revoked: string[] = []
  client.on('message_revoked', ({ msg_id }) => revoked.push(msg_id))
  void client.login('1', 'sig')
  relay.acceptLogin()
  relay.push('message_revoked', 1, { msg_id: 'a' })
  relay.push('message_revoked', 1, { msg_id: 'a' })
  relay.push('message_revoked', 2, {})
  relay.push('message_revoked', 3, { msg_id: 'b' })
  expect(revoked).toEqual(['a', 'b'])
  expect(warn).toHaveBeenCalledOnce()
  warn.mockRestore()
})

test('a window that another one has disconnected reconnects only when the user takes over', async () => {
  const kicked = vi.fn<() => void>()
  client.on('kicked_offline', kicked)
  void client.login('1', 'sig')
  relay.acceptLogin()
  const sent = client.sendCustom('2', 'text')
  const asked = client.call('total_unread')
  relay.push('kicked_offline', null, null)
  relay.line.closed()
  expect(await asked).toMatchObject({ code: relayCodes.notConnected })
  relay.wake!()
  vi.advanceTimersByTime(600_000)
  expect(relay.lines).toHaveLength(1)
  expect(kicked).toHaveBeenCalledOnce()
  void client.takeOver()
  relay.acceptLogin()
  const [login, repeated] = relay.line.requests
  expect(login!.body).toMatchObject({ takes_over: true, last_push: null })
  // The text was sent before the other window took over: only the relay knows whether it arrived.
  relay.reply(repeated!.id, message(String(repeated!.body.client_id)))
  expect(await sent).toMatchObject({ code: 0 })
})

test('a silent connection is replaced, an unanswered request fails, and a logout ends all timers', async () => {
  void client.login('1', 'sig')
  relay.acceptLogin()
  const asked = client.call('total_unread')
  vi.advanceTimersByTime(12_000)
  expect(relay.lines).toHaveLength(1)
  vi.advanceTimersByTime(500)
  expect(relay.lines).toHaveLength(2)
  vi.advanceTimersByTime(10_000)
  expect(await asked).toMatchObject({ code: relayCodes.notConnected, data: null })
  const waiting = client.history('2', 20)
  client.logout()
  expect(await waiting).toMatchObject({ code: relayCodes.notConnected })
  expect([vi.getTimerCount(), relay.wake]).toEqual([0, null])
  expect(await client.call('total_unread')).toMatchObject({ code: relayCodes.notConnected })
})

test('all messages arrive once and in order, although the connections break several times', async () => {
  vi.useRealTimers()
  const server = await startServer({ port: 0, appDir: '.', people: 0 })
  server.world.sending.pace = new RateLimit(Infinity, 0)
  let last: WebSocket
  const network: Network = {
    open({ opened, received, closed }) {
      const socket = new WebSocket(`ws://127.0.0.1:${server.port}/relay`)
      socket.on('open', opened).on('message', (data) => received(String(data)))
      socket.on('close', closed).on('error', () => {})
      return (last = socket)
    },
    onWake: () => () => {},
  }
  const join = async (mobile: string, sex: Sex) => {
    const user = new TestClient(server)
    await user.signUp(mobile, '朋友', sex)
    const im = new ImClient(network)
    expect(await im.login(String(user.id), (await user.call('getIMSig')).im_sig)).toMatchObject({ code: 0 })
    return { im, id: String(user.id) }
  }
  const writer = await join('13800000001', FEMALE)
  const writerSocket = last!
  const reader = await join('13800000002', MALE)
  const texts: string[] = []
  reader.im.on('new_message', ({ data }) => {
    const envelope = JSON.parse(data)
    if (envelope.type !== 'send_message') return
    texts.push(envelope.data.content)
    if (texts.length % 20 === 0) last.terminate()
  })
  const codes = Array.from({ length: 100 }, (_, index) => {
    const chat = {
      message_type: MessageKind.TEXT,
      send_user_id: 1,
      recv_user_id: 1,
      content: String(index),
      attr: {},
    }
    if (index === 50) writerSocket.terminate()
    return writer.im.sendCustom(reader.id, JSON.stringify({ type: 'send_message', msg: '', data: chat }))
  })
  expect((await Promise.all(codes)).every(({ code }) => code === 0)).toBe(true)
  await expect.poll(() => texts.length, { timeout: 5000 }).toBe(100)
  expect(texts).toEqual(Array.from({ length: 100 }, (_, index) => String(index)))
  writer.im.logout()
  reader.im.logout()
  await server.close()
})
