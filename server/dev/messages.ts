import type { Codec } from '@contract/codec'
import { IMSendMsg } from '@contract/records/im'
import { type SignalType, signals } from '@contract/signals'
import type { Account } from '../account'
import { HttpError, readAs } from '../http/body'
import type { World } from '../world'
import type { Input } from './panel'
import { messageExamples, signalExamples } from './examples'

export function accountOf(world: World, id: unknown, name: string): Account {
  const account = world.accounts.get(Number(id))
  if (!account) throw new HttpError(400, `${name}: no such account`)
  return account
}

/** Example signals and messages for the developer page. */
export function examples(world: World, { to, from }: Input): unknown {
  const receiver = accountOf(world, to, 'to')
  const sender = accountOf(world, from, 'from')
  return {
    signals: signalExamples(receiver, sender, world.now(), world.calls.of(receiver)?.placed.id ?? 1),
    messages: messageExamples(sender, world.now()),
  }
}

/** Sends a free message of any kind, as if the user `from` had written it. */
function sendMessage(world: World, { from, to, type, content, attr }: Input) {
  const sender = accountOf(world, from, 'from')
  const receiver = accountOf(world, to, 'to')
  if (!Number.isInteger(type)) throw new HttpError(400, 'type: the kind of message, a number')
  const message = { kind: Number(type), content: String(content ?? ''), attr: Object(attr ?? {}) as object }
  const record = world.sending.make(sender, receiver, message)
  world.sending.deliver(record)
  return { id: record.id }
}

export const messageWrites = {
  '/dev/signal'(world: World, { to, type, data }: Input) {
    const { id } = accountOf(world, to, 'to')
    const name = String(type)
    if (!Object.hasOwn(signals, name)) throw new HttpError(400, 'type: no such signal')
    if (name === 'send_message') {
      const { send_user_id, message_type, content, attr } = readAs(IMSendMsg, data)
      return sendMessage(world, { from: send_user_id, to, type: message_type, content, attr })
    }
    const signal = name as Exclude<SignalType, 'send_message'>
    world.signal(id, signal, readAs(signals[signal] as Codec<never>, data))
    return {}
  },

  '/dev/message': sendMessage,

  '/dev/intimacy'(world: World, { users, value }: Input) {
    const [one, other] = (Array.isArray(users) ? users : []).map((id) => accountOf(world, id, 'users'))
    if (!one || !other || one === other) throw new HttpError(400, 'users: two ids')
    if (!(Number(value) >= 0)) throw new HttpError(400, 'value: 0 or more')
    world.intimacy.set(one.id, other.id, Number(value))
    return {}
  },

  /** Makes the next message or greeting of a user fail. */
  '/dev/refusal'(world: World, { id, code, message, later }: Input) {
    const account = accountOf(world, id, 'id')
    if (!Number.isInteger(code)) throw new HttpError(400, 'code: a number')
    world.sending.refusals.set(account.id, {
      code: Number(code),
      message: String(message ?? '消息发送失败'),
      later: Boolean(later),
    })
    return {}
  },
}
