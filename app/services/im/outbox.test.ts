import { beforeEach, expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { Global } from '@/core/global'
import { backFromOtherWindow } from '@/core/otherWindow'
import { refusedLater } from './lateRefusals'
import { Outbox } from './outbox'

const device = vi.hoisted(() => new Map<string, string>())
vi.mock('@/platform/preferences', () => ({
  preferences: {
    get: (key: string) => device.get(key) ?? null,
    set: (key: string, value: string) => void device.set(key, value),
    remove: (key: string) => void device.delete(key),
    keys: () => [...device.keys()],
  },
}))
const sent = vi.hoisted(() => [] as { name: string; text: string; answer: (message: unknown) => void }[])
vi.mock('./deliver', () => ({
  deliver: ({ text }: { text: string }, name: string) =>
    new Promise((answer) => void sent.push({ name, text, answer })),
}))
const drafts = vi.hoisted(() => ({ add: vi.fn() }))
vi.mock('../chat/drafts', () => ({ Drafts: drafts }))

const write = (text: string, isTyped = true) =>
  Outbox.send({ peer: 7, text, data: '', way: 'CHATDIALOG', isTyped })
const message = { data: JSON.stringify({ type: 'send_message', msg: '', data: { id: 5 } }) }

beforeEach(() => {
  vi.useFakeTimers()
  clearLoginInfo()
  Global.profile.id = 12
  sent.length = 0
  drafts.add.mockClear()
})

test('the device keeps a text without an answer, and sends it again under the same name after a reload', async () => {
  void write('一')
  vi.advanceTimersByTime(1)
  void write('二')
  vi.advanceTimersByTime(600)
  expect(Outbox.slowTo(7).map(({ text }) => text)).toEqual(['一', '二'])

  Outbox.start()
  const [first, second, ...repeated] = sent
  expect(first!.name).not.toBe(second!.name)
  expect(repeated.map(({ name, text }) => [name, text])).toEqual([
    [first!.name, '一'],
    [second!.name, '二'],
  ])
  // This failure is ignored, since `start` has sent the text again.
  first!.answer(null)
  repeated[0]!.answer(message)
  repeated[1]!.answer(null)
  await vi.advanceTimersByTimeAsync(600)
  expect(drafts.add.mock.calls).toEqual([[7, '二']])
  expect(Outbox.slow).toEqual([])
})

test('after a quick reload, an accepted text is sent again to learn whether it was refused later', async () => {
  void write('一')
  sent[0]!.answer(message)
  await vi.advanceTimersByTimeAsync(400)
  Outbox.start()
  expect(sent[1]).toMatchObject({ name: sent[0]!.name, text: '一' })
  sent[1]!.answer(null)
  await vi.advanceTimersByTimeAsync(0)
  expect(drafts.add.mock.calls).toEqual([[7, '一']])

  void write('二')
  sent[2]!.answer(message)
  await vi.advanceTimersByTimeAsync(5000)
  expect(device.size).toBe(0)
})

test('the user gets back a typed text that is refused late, but not a prepared sentence', async () => {
  for (const isTyped of [true, false]) {
    const sending = write('在吗', isTyped)
    sent.at(-1)!.answer(message)
    await sending
    refusedLater(5)
    refusedLater(5)
  }
  expect(drafts.add.mock.calls).toEqual([[7, '在吗']])
})

test('a refused text that another window has already given back does not come back a second time', async () => {
  void write('一')
  device.clear()
  backFromOtherWindow()
  sent[0]!.answer(null)
  await vi.advanceTimersByTimeAsync(0)
  expect(drafts.add).not.toHaveBeenCalled()
})

test('a logout deletes the texts that are still being sent', () => {
  void write('一')
  expect(device.size).toBe(1)
  clearLoginInfo()
  expect(device.size).toBe(0)
  Global.profile.id = 13
  Outbox.start()
  expect(sent).toHaveLength(1)
})
