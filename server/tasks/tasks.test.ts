import { beforeEach, expect, test } from 'vitest'
import { FEMALE, MALE, MessageKind, VIDEO } from '@contract/codes'
import type { Account } from '../account'
import { unlocks } from '../chat/intimacy'
import { DAY, MINUTE, SECOND } from '../time'
import { World } from '../world'
import { DAILY, ONCE, tasks } from './catalogue'
import { CLAIMED, DONE, OPEN } from './tasks'

let now: number
let world: World
let man: Account
let woman: Account
let signals: string[]

const statusOf = (id: number) =>
  ([DAILY, ONCE] as const).flatMap((type) => world.tasks.listOf(man, type)).find((task) => task.id === id)!
    .status
const taskOf = (event: string, type: number) =>
  tasks.find((task) => task.event === event && task.type === type && task.sex !== FEMALE)!

beforeEach(() => {
  now = new Date(2026, 4, 1, 12).getTime()
  world = new World(() => now)
  man = world.addAccount({ sex: MALE, new_flg: false, coin: 500 })
  woman = world.addAccount({ sex: FEMALE, new_flg: false })
  world.intimacy.set(man.id, woman.id, unlocks.call)
  signals = []
  const send = world.messages.signal.bind(world.messages)
  world.messages.signal = (user, type, payload, msg) => {
    if (user === man.id) signals.push(type)
    send(user, type, payload, msg)
  }
})

test('a finished task is announced and paid once, and a daily task starts again the next day', () => {
  const { id, award } = taskOf('sign', DAILY)
  expect(() => world.tasks.claim(man, id)).toThrow('还没有完成')
  world.tasks.did(man, 'sign')
  world.tasks.did(man, 'sign')
  expect([statusOf(id), signals]).toEqual([DONE, ['task_finish_signal']])
  world.tasks.claim(man, id)
  expect(() => world.tasks.claim(man, id)).toThrow('已经领取')
  expect([statusOf(id), man.coin]).toEqual([CLAIMED, 500 + award.num])
  world.tasks.days.moveOn()
  expect(statusOf(id)).toBe(OPEN)
})

test('every finished task brings an award', () => {
  world.tasks.offersAwards = false
  for (const task of tasks.filter(({ sex }) => sex !== FEMALE)) {
    world.tasks.finish(man, task)
    const before = { ...man }
    world.tasks.claim(man, task.id)
    expect(man, task.name).not.toEqual(before)
  }
})

test('a chat partner counts once a day, and tasks finished during a call are announced after it', () => {
  world.messages.mailbox(man.id).heard = now
  const call = world.calls.place(man, woman, { type: VIDEO })
  world.calls.answer(woman, call.id)
  world.tasks.wrote(man, woman, MessageKind.PICTURE_GREETING)
  world.tasks.wrote(man, woman, MessageKind.TEXT)
  for (const side of [man, woman]) world.calls.keepAlive(side, call.id)
  now += 10 * SECOND
  expect(signals).not.toContain('task_finish_signal')
  world.calls.stop(woman, call.id, 'hangup')
  expect(signals.filter((type) => type === 'task_finish_signal')).toHaveLength(1)
  expect(statusOf(taskOf('accost', ONCE).id)).toBe(DONE)
  expect(world.tasks.figuresOf(man)).toMatchObject({ chat_num: 1, new_chat_num: 1, video_time: 10 })
  expect(world.tasks.figuresOf(woman)).toMatchObject({ recv_video: 1, answer_video: 1 })
  now += DAY
  world.tasks.wrote(man, woman, MessageKind.TEXT)
  expect(world.tasks.figuresOf(man)).toMatchObject({ chat_num: 1, new_chat_num: 0, video_time: 0 })
})

test('daily sign-ins are counted in a row; a missed day or the end of the cycle resets the count', () => {
  const { signIns, days } = world.tasks
  const { length } = signIns.recordOf(man).content
  const record = () => {
    const { step, can_sign, finish } = signIns.recordOf(man)
    return [step, can_sign, finish]
  }
  for (let day = 1; day <= length; day++) {
    expect(record()).toEqual([day - 1, 1, 0])
    signIns.sign(man)
    expect(() => signIns.sign(man)).toThrow('已经签到')
    expect(record()).toEqual([day, 0, day === length ? 1 : 0])
    days.moveOn()
  }
  expect(record()).toEqual([0, 1, 0])
  signIns.sign(man)
  days.moveOn()
  expect(record()).toEqual([1, 1, 0])
  days.moveOn()
  expect(record()).toEqual([0, 1, 0])
})

test('a man who answers a greeting within ten minutes gets the award once', () => {
  const greet = () =>
    world.sending.deliver(world.sending.make(woman, man, { kind: MessageKind.VOICE_GREETING, content: '' }))
  const answer = () =>
    world.sending.deliver(world.sending.make(man, woman, { kind: MessageKind.TEXT, content: '' }))
  greet()
  answer()
  answer()
  expect(man.user_chat_card).toBe(2)
  greet()
  now += 11 * MINUTE
  answer()
  expect(man.user_chat_card).toBe(2)
})
