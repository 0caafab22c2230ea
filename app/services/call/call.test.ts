import { MessageKind, RefusalCode, VIDEO } from '@contract/codes'
import type { SendOptions } from '@contract/endpoint'
import type { CallInfo } from '@contract/records/call'
import type { IMChatData } from '@contract/records/im'
import type { SignalType } from '@contract/signals'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { Drafts } from '../chat/drafts'
import { sendLimits } from '../chat/sendLimits'
import { showNotification } from '@/platform/notifications'
import { appState } from '../main/appState'
import { handleErrCode } from '../errorCodes'
import { handleNewMsg } from '../im/signals'
import { relayState } from '../im/relayState'
import type { Call, CallState } from './call'
import { CallManager } from './callManager'

/**
 * Replaces everything around a call. `log` lists what the call has sent, shown and stopped, and `reply` answers its
 * requests. `engine` and `lifecycle` hold the listeners of the call: the tests run them.
 */
const around = vi.hoisted(() => ({
  log: [] as string[],
  reply: null! as (request: string) => unknown,
  engine: {} as Record<string, (value: unknown) => void>,
  lifecycle: null! as (state: string) => void,
  conversations: [] as object[],
  isPageOpen: false,
  isRinging: false,
}))

vi.mock('@/platform/rtc/rtcEngine', () => ({
  RtcEngine: class {
    on = (event: string, listener: (value: unknown) => void) => (around.engine[event] = listener)
    loginRoom = () => around.log.push('room')
    startPublishingStream = async () => around.log.push('devices')
    destroy() {
      around.log.push('destroyed')
      throw new Error('a step that fails')
    }
  },
}))
vi.mock('../net', () => ({
  Net: new Proxy(
    {},
    {
      get: (_, name: string) => async (_body: unknown, options?: SendOptions) => {
        around.log.push(options?.keepalive ? `${name} at once` : name)
        return around.reply(name)
      },
    },
  ),
}))
vi.mock('@/navigation/navigator', () => ({
  Navigator: {
    get isCallPageOpen() {
      return around.isPageOpen
    },
    isOpen: () => false,
    push: () => (around.isPageOpen = true),
    backToRoot: () => (around.isPageOpen = false),
  },
}))
vi.mock('@/navigation/toast', () => ({
  Toast: {
    current: null as string | null,
    show(text: string) {
      this.current = text
      around.log.push(text)
    },
  },
}))
vi.mock('@/platform/lifecycle', () => ({
  onLifecycle(listener: (state: string) => void) {
    around.lifecycle = listener
    return () => (around.lifecycle = () => {})
  },
}))
vi.mock('@/platform/notifications', () => ({ showNotification: vi.fn() }))
vi.mock('@/platform/crashReporter', () => ({ reportError() {} }))
vi.mock('@/platform/wakeLock', () => ({ keepScreenOn: () => () => around.log.push('dark') }))
vi.mock('../media/voicePlayer', () => ({ VoicePlayer: { fprStop() {} } }))
vi.mock('../beauty/beautyManager', () => ({ BeautyManager: { process: () => () => {} } }))
vi.mock('../im/imClient', () => ({
  imClient: { on: () => () => {}, call: async () => ({ data: around.conversations }) },
}))
vi.mock('../im/tim', () => ({ TIM: { sendTextMsg: () => new Promise(() => {}) } }))
vi.mock('../media/soundManager', () => ({
  SoundManager: {
    playRing: () => void (around.isRinging = true),
    stopRing: () => void (around.isRinging = false),
  },
}))
vi.mock('./devices', () => ({ requestForAnswer: async () => {} }))
vi.mock('../mine/userStatusManager', () => ({
  UserStatusManager: { resetAccountInfo() {}, resetAccountInfoNow() {}, resetAccountOtherInfo() {} },
}))

const ME = 12
const PEER = 34
const info = (from: number, id = 5) =>
  ({ id, call_type: VIDEO, coin: 30, from_user_id: from, to_user_id: ME + PEER - from }) as CallInfo

const answer = { from_user_id: ME, to_user_id: PEER, free: 0, coin: 30, sell_over_time: '', first_call: 0 }
const stop = { user_id: 0, reject_user_id: 0 }
const end = { hold_time: 0, score: 0, coin: 0, free: 0 }
const payloads = {
  call_answer_signal: answer,
  call_reject_signal: stop,
  call_cancel_signal: stop,
  call_hangup_signal: end,
  call_system_hangup_signal: end,
}

function signal(type: SignalType, data: object): void {
  const message = { data: JSON.stringify({ type, msg: '', data }), from_server: true }
  handleNewMsg(message as Parameters<typeof handleNewMsg>[0])
}
const tell = (type: keyof typeof payloads, id = 5) => signal(type, { ...payloads[type], id })

const settle = () => vi.advanceTimersByTimeAsync(0)
const never = () => new Promise(() => {})
const throws = (error: Error) => () => {
  throw error
}

/** Makes a call and brings it into this state. */
async function callIn(state: CallState): Promise<Call> {
  CallManager.receive(info(state === 'CALL' || state === 'ING' ? ME : PEER), {
    isInvited: state === 'BEINVITED',
  })
  if (state === 'ING') tell('call_answer_signal')
  await settle()
  around.log = []
  return CallManager.call!
}

beforeEach(() => {
  Object.assign(around, { log: [], conversations: [] })
  vi.mocked(showNotification).mockClear()
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  vi.spyOn(Popup, 'showCallHangupWarnPopup').mockResolvedValue(true)
  Global.profile.id = ME
  SystemConfig.isAuditMode = false
  relayState.isReachable = true
  around.reply = () => ({ ...answer, id: 5, token: 'token' })
})
afterEach(async () => {
  CallManager.call?.end()
  around.reply = () => ({ id: 5 })
  await vi.advanceTimersByTimeAsync(5000) // long enough to repeat all unanswered requests that end a call
})

const actions = ['answer', 'rejectCall', 'cancelCall', 'hangup'] as const
const request = {
  answer: 'callAnswer',
  rejectCall: 'callReject',
  cancelCall: 'callCancel',
  hangup: 'callHangup',
}

test.each([
  ['CALL', ['cancelCall']],
  ['BECALL', ['answer', 'rejectCall']],
  ['BEINVITED', ['answer', 'rejectCall']],
  ['ING', ['hangup']],
] as const)('in the state %s, the user can only %j', async (state, allowed) => {
  for (const action of actions) {
    const call = await callIn(state)
    await Promise.all([call[action](), call[action]()])
    const isAllowed = (allowed as readonly string[]).includes(action)
    expect(around.log.filter((line) => line.startsWith('call'))).toEqual(isAllowed ? [request[action]] : [])
    expect(call.state, action).toBe(isAllowed ? (action === 'answer' ? 'ING' : null) : state)
    call.end()
  }
})

test.each([
  ['CALL', 'call_reject_signal', null, '对方已拒绝'],
  ['BEINVITED', 'call_cancel_signal', null, '对方已取消'],
  ['ING', 'call_hangup_signal', null, '通话已结束'],
  ['ING', 'call_system_hangup_signal', null, 'destroyed'],
] as const)(
  'in the state %s, the signal %s leads to the state %s, unless it is about another call',
  async (state, type, next, first) => {
    const call = await callIn(state)
    expect(() => tell(type, 6)).toThrow('不一致')
    await settle()
    expect([call.state, around.log]).toEqual([state, []])
    tell(type)
    await settle()
    expect([call.state, around.log[0], around.isRinging]).toEqual([next, first, false])
  },
)

test.each([
  ['CALL', 'ING', 'room'],
  ['BECALL', 'BECALL', undefined],
  ['ING', 'ING', undefined],
] as const)(
  'in the state %s, an answer leads to %s, and an answer to another call ends only that call',
  async (state, next, first) => {
    const call = await callIn(state)
    tell('call_answer_signal', 6)
    await settle()
    expect([call.state, around.log]).toEqual([state, ['callHangup']])
    around.log = []
    tell('call_answer_signal')
    await settle()
    expect([call.state, around.log[0]]).toEqual([next, first])
  },
)

test('during a call, no other call opens', async () => {
  const call = await callIn('ING')
  signal('call_calling_signal', { ...info(PEER, 6), free: false, remind: '' })
  expect(CallManager.call).toBe(call)
})

test('during a call, a text without an answer does not delay the next one', async () => {
  const { chat } = await callIn('ING')
  chat.text = '你好'
  void chat.send()
  await vi.advanceTimersByTimeAsync(1001)
  expect([chat.text, sendLimits.checkMsgTimeLimit('Text')]).toEqual(['', true])
})

test.each([
  [0, 'm1'],
  [3, null],
])(
  'with %i older unread messages, a text in the call makes the chat read up to %j',
  async (unread_count, read) => {
    around.conversations = [{ user_id: String(PEER), unread_count }]
    const { chat } = await callIn('ING')
    const text = { msg_id: 'm1', isSelf: false, send_user_id: PEER, message_type: MessageKind.TEXT }
    EventManager.emit('TIM_CHAT', text as IMChatData)
    expect(chat.latestShown()).toBe(read)
  },
)

test.each([
  ['becomes the draft of the chat', '在吗', 'token', [[PEER, '在吗']]],
  ['is no draft if it is empty', ' ', 'token', []],
  ['is deleted if the user signs out', '在吗', null, []],
])('the text that the user is writing when the call ends %s', async (_, text, token, drafts) => {
  const add = vi.spyOn(Drafts, 'add').mockClear().mockResolvedValue()
  const call = await callIn('ING')
  Object.assign(Global.profile, { token, userInfo: {} })
  call.chat.text = text
  call.end()
  expect(add.mock.calls).toEqual(drafts)
})

test.each([
  ['an incoming call sends a notification', PEER, {}, 1],
  ['a match sends a notification', PEER, { isGrab: true }, 1],
  ['a call of the user sends none', ME, {}, 0],
])('while the page is hidden, %s', (_, from, arrival, count) => {
  appState.isVisible = false
  CallManager.receive(info(from, 8), arrival)
  appState.isVisible = true
  expect(showNotification).toHaveBeenCalledTimes(count)
})

test('a call ends completely, even if one step of its end fails', async () => {
  const call = await callIn('ING')
  around.engine.playerStreamEvent!('PlaySuccess')
  await settle()
  call.end()
  expect(around.log).toEqual(expect.arrayContaining(['callHeart', 'destroyed', 'dark']))
  expect([CallManager.call, around.isPageOpen, vi.getTimerCount()]).toEqual([null, false, 0])
})

test.each([
  ['ends the call immediately if the request gets lost', throws(new TransportFailure()), 0, null],
  ['leaves the call open for three seconds without a reply', never, 2999, 'ING'],
  ['ends the call after three seconds without a reply', never, 3000, null],
  ['does not end the call if the server refuses it', throws(new ServerRefusal(403, '')), 3000, 'ING'],
  [
    'ends the call if the server says that it is over',
    throws(new ServerRefusal(RefusalCode.CALL_OVER, '')),
    0,
    null,
  ],
  ['does not end the call if the reply is about another one', () => ({ id: 6 }), 3000, 'ING'],
])('a hang-up %s', async (_, reply, time, state) => {
  const call = await callIn('ING')
  around.reply = reply
  void call.hangup()
  await vi.advanceTimersByTimeAsync(time)
  expect(call.state).toBe(state)
})

test.each(['CALL', 'BECALL', 'ING'] as const)(
  'in the state %s, the user can leave a call at the second try, even if the server refuses',
  async (state) => {
    const call = await callIn(state)
    around.reply = throws(new ServerRefusal(500, ''))
    const leave = { CALL: call.cancelCall, BECALL: call.rejectCall, ING: call.hangup }[state]
    await leave.call(call)
    expect(call.state).toBe(state)
    await leave.call(call)
    expect(call.state).toBe(null)
  },
)

test('a reply that comes after the end of a call does not open camera and microphone', async () => {
  for (const late of ['callAnswer', 'getZegoToken']) {
    let arrive!: (reply: unknown) => void
    const reply = new Promise((resolve) => (arrive = resolve))
    around.reply = (name) => (name === late ? reply : { ...answer, id: 5, token: 'token' })
    const call = await callIn('BECALL')
    void call.answer()
    await settle()
    call.end()
    arrive({ ...answer, id: 5, token: 'token' })
    await settle()
    expect(call.state).toBe(null)
    expect(around.log).not.toContain('devices')
  }
})

test.each([
  ['CALL', 'callCancel at once'],
  ['BECALL', 'callReject at once'],
  ['ING', 'callHangup at once'],
] as const)('a page that closes in the state %s sends %s', async (state, sent) => {
  const call = await callIn(state)
  around.lifecycle('paused')
  expect(call.state).toBe(state)
  around.lifecycle('detached')
  expect([call.state, around.log[0]]).toEqual([null, sent])
})

test.each(['CALL', 'ING'] as const)(
  'a call in the state %s ends after 15 s without any reply from the server',
  async (state) => {
    const call = await callIn(state)
    around.engine.playerStreamEvent!('PlaySuccess')
    await vi.advanceTimersByTimeAsync(60_000)
    around.reply = throws(new TransportFailure())
    relayState.isReachable = false
    await vi.advanceTimersByTimeAsync(9000)
    expect(call.state).toBe(state)
    await vi.advanceTimersByTimeAsync(6000)
    expect(call.state).toBe(null)
  },
)

test('a lost heartbeat is repeated every second until one is answered', async () => {
  await callIn('ING')
  const beats = () => around.log.filter((line) => line === 'callHeart').length
  around.engine.playerStreamEvent!('PlaySuccess')
  await settle()
  around.reply = throws(new TransportFailure())
  await vi.advanceTimersByTimeAsync(7000)
  expect(beats()).toBe(1 + 3)
  around.reply = () => ({})
  await vi.advanceTimersByTimeAsync(1000 + 5000)
  expect(beats()).toBe(4 + 2)
})

test.each([
  ['CALL', 'cancelCall', 'callCancel'],
  ['BECALL', 'rejectCall', 'callReject'],
  ['ING', 'hangup', 'callHangup'],
] as const)(
  'if the end of a call in the state %s gets lost, it is repeated, and the next call waits',
  async (state, action, sent) => {
    const call = await callIn(state)
    around.reply = throws(new TransportFailure())
    await call[action]()
    const next = vi.fn(async () => info(ME, 6))
    const placing = CallManager.place(next)
    await vi.advanceTimersByTimeAsync(2000)
    signal('call_calling_signal', { ...info(PEER), free: false, remind: '' }) // the server has not heard of the end yet
    expect([CallManager.call, next.mock.calls.length]).toEqual([null, 0])
    around.reply = () => ({ id: 5, token: 'token' })
    await vi.advanceTimersByTimeAsync(1000)
    await placing
    expect(around.log.filter((line) => line === sent)).toHaveLength(4)
    expect(CallManager.call?.info.id).toBe(6)
    await vi.advanceTimersByTimeAsync(5000)
    expect(around.log.filter((line) => line === sent)).toHaveLength(4)
  },
)

test.each([
  ['the reply', 0],
  ['a late reply', 3500],
  ['a signal', 0],
])('the next call waits until %s confirms the end of the last one', async (teller, time) => {
  let reply!: (answer: object) => void
  around.reply = () => new Promise((resolve) => (reply = resolve))
  tell('call_answer_signal') // for a call that is not open here
  const next = vi.fn(async () => info(ME, 6))
  const placing = CallManager.place(next)
  await settle()
  expect([around.log, next.mock.calls.length]).toEqual([['callHangup'], 0])
  await vi.advanceTimersByTimeAsync(time)
  around.reply = () => ({ token: 'token' })
  if (teller === 'a signal') tell('call_system_hangup_signal')
  else reply({ id: 5 })
  await placing
  expect(CallManager.call?.info.id).toBe(6)
})

test('a call that waits for the end of the last one is never placed if another call comes in meanwhile', async () => {
  around.reply = never
  tell('call_answer_signal') // for a call that is not open here
  const next = vi.fn(async () => info(ME, 6))
  const placing = CallManager.place(next)
  const isRefused = expect(placing).rejects.toThrow()
  signal('call_calling_signal', { ...info(PEER, 7), free: false, remind: '' })
  await settle()
  expect(CallManager.call?.info.id).toBe(7)
  CallManager.call!.end()
  tell('call_system_hangup_signal')
  await isRefused
  expect(next).not.toHaveBeenCalled()
})

test('if the callee answers a call whose reply got lost, the app hangs up', async () => {
  const placing = CallManager.place(throws(new TransportFailure()))
  tell('call_answer_signal')
  await expect(placing).rejects.toThrow()
  expect(around.log).toEqual(['callHangup'])
})

test.each([
  ['金豆不足，通话已结束', '金豆不足，通话已结束'],
  [null, '通话已结束'],
])('with the reason %j from the server, a refused heartbeat shows "%s"', async (tips, shown) => {
  const call = await callIn('ING')
  Toast.current = null
  if (tips) signal('call_violation_remind_signal', { tips })
  around.reply = throws(new ServerRefusal(RefusalCode.CALL_OVER, '通话已结束'))
  around.engine.playerStreamEvent!('PlaySuccess')
  handleErrCode(RefusalCode.CALL_OVER, '通话已结束')
  await settle()
  expect([call.state, Toast.current]).toEqual([null, shown])
})

test('a signal about a call counts even if it comes before the reply to the caller', async () => {
  let arrive!: (info: CallInfo) => void
  const placing = CallManager.place(() => new Promise((resolve) => (arrive = resolve)))
  expect(CallManager.isBusy()).toBe(true)
  await settle()
  tell('call_reject_signal')
  arrive(info(ME))
  await placing
  expect(around.log).toContain('对方已拒绝')
  expect(CallManager.call).toBe(null)
})
