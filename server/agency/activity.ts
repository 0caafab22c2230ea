import { MessageKind } from '@contract/codes'
import type { Account } from '../account'
import type { Call } from '../call/call'
import type { Conversation, Message } from '../im/conversation'
import { GREETING_KINDS } from '../mine/sayHellos'
import { dateText, SECOND } from '../time'
import type { LedgerRow } from '../wallet/ledger'
import type { World } from '../world'

const NOTHING = {
  // Points that the user has earned, by source.
  message: 0,
  video: 0,
  voice: 0,
  gift: 0,
  /** Points for gifts that the sender already owned. */
  ownedGift: 0,
  /** Points from awards and all other sources. */
  extra: 0,

  greetings: 0,
  /** Seconds. */
  online: 0,
  received: 0,
  answered: 0,
  /** Seconds from each answered message to its answer, in total. */
  answerTime: 0,
  callsReceived: 0,
  callsAnswered: 0,
  callsRejected: 0,
  callsPlaced: 0,
  calls: 0,
  /** Seconds. */
  callTime: 0,
}

/** What a user has earned and done, for example on one day. */
export type Activity = typeof NOTHING
/** The activity of each day, by date: "2024-05-01". */
export type Days = Map<string, Activity>

export function sum(parts: Iterable<Partial<Activity>>): Activity {
  const total = { ...NOTHING }
  for (const part of parts)
    for (const [key, value] of Object.entries(part)) total[key as keyof Activity] += value
  return total
}

export const profitOf = ({ message, video, voice, gift, ownedGift, extra }: Activity): number =>
  message + video + voice + gift + ownedGift + extra

export function note(days: Days, day: string, part: Partial<Activity>): void {
  days.set(day, sum([days.get(day) ?? {}, part]))
}

function earnedBy({ amount, purpose }: LedgerRow): Partial<Activity> {
  if (purpose === 'refund') return {}
  if (purpose) return { [purpose]: amount }
  // Negative amounts are points that the user has spent.
  return amount > 0 ? { extra: amount } : {}
}

function madeOf(call: Call, user: Account): Partial<Activity> {
  const { caller, isMatched } = call.placed
  const talked = call.started === null ? {} : { calls: 1, callTime: call.duration }
  if (isMatched) return talked
  if (caller === user) return { ...talked, callsPlaced: 1 }
  return {
    ...talked,
    callsReceived: 1,
    callsAnswered: call.answered === null ? 0 : 1,
    callsRejected: call.end?.ending === 'rejected' && call.end.by === user ? 1 : 0,
  }
}

const { NOTICE, ONLINE_NOTICE, LATEST_POST, VIDEO_CALL, VOICE_CALL } = MessageKind
/** Messages that are sent automatically, not written by a user. */
const UNWRITTEN = new Set<number>([NOTICE, ONLINE_NOTICE, LATEST_POST, VIDEO_CALL, VOICE_CALL])

function* writtenIn(conversation: Conversation): Generator<[time: number, Partial<Activity>]> {
  let waiting: Message[] = []
  for (const message of conversation.page(Infinity, Infinity).toReversed()) {
    const kind = message.chat?.message_type ?? NOTICE
    if (UNWRITTEN.has(kind)) continue
    const time = message.timestamp * SECOND
    if (message.sender === conversation.peer) {
      waiting.push(message)
      yield [time, { received: 1 }]
      continue
    }
    if (GREETING_KINDS.includes(kind)) yield [time, { greetings: 1 }]
    for (const { timestamp } of waiting)
      yield [timestamp * SECOND, { answered: 1, answerTime: message.timestamp - timestamp }]
    waiting = []
  }
}

/** What the user has earned and done from `since` on, in many small parts, each with its day. */
export function* doneBy(
  world: World,
  user: Account,
  since: number,
): Generator<[day: string, Partial<Activity>]> {
  for (const row of world.ledger.rowsOf(user.id, 'score'))
    if (row.time >= since) yield [dateText(row.time), earnedBy(row)]
  for (const call of world.calls.past(user))
    if (call.placed.begun >= since) yield [dateText(call.placed.begun), madeOf(call, user)]
  for (const conversation of world.messages.mailbox(user.id).conversations.values())
    for (const [time, part] of writtenIn(conversation)) if (time >= since) yield [dateText(time), part]
}
