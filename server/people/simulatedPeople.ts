import { MALE, MessageKind, ON } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import { type Account, isNew, isOfficial } from '../account'
import { CHALLENGE_TIME, throwDice, topic } from '../im/games'
import { SECOND } from '../time'
import type { World } from '../world'
import { GREETINGS, IN_CALL } from './lines'
import { oneOf, sample } from './random'
import { answerTo } from './talk'

/** How long simulated people take for something: the shortest and the longest time, in milliseconds. */
export interface Pace {
  read: [number, number]
  type: [number, number]
  /** Time between two greetings to new users. */
  greet: [number, number]
  /** How long a call rings until they answer, and how long they then talk. */
  pickUp: [number, number]
  talk: [number, number]
  /** How long a user waits for a match until a simulated person comes. */
  match: [number, number]
  /** Time between two simulated men who look for a match, and how long each of them waits. */
  wait: [number, number]
  stay: [number, number]
  /** Time between two offers to users who are online: of a call, or of the suggested people of the day. */
  offer: [number, number]
  /** Time between two made-up calls that the wall of videos announces. */
  news: [number, number]
}

export const PACE: Pace = {
  read: [1 * SECOND, 5 * SECOND],
  type: [2 * SECOND, 8 * SECOND],
  greet: [60 * SECOND, 180 * SECOND],
  pickUp: [2 * SECOND, 5 * SECOND],
  talk: [90 * SECOND, 240 * SECOND],
  match: [3 * SECOND, 8 * SECOND],
  wait: [60 * SECOND, 120 * SECOND],
  stay: [60 * SECOND, 240 * SECOND],
  offer: [120 * SECOND, 240 * SECOND],
  news: [10 * SECOND, 30 * SECOND],
}

const { TEXT, NOTICE, GREETING, TOPIC, TOPIC_REPLY, DARE, TRUTH } = MessageKind
const { LATEST_POST, ONLINE_NOTICE, VIDEO_CALL, VOICE_CALL } = MessageKind

/** Messages that simulated people do not answer, since no user has written them. */
const UNANSWERED = new Set<number>([NOTICE, ONLINE_NOTICE, LATEST_POST])

/** How likely a message is answered, and how likely the answer is a game. */
const ANSWERED = 0.9
const PLAYFUL = 0.15
const MOST_GREETINGS = 3
/** How many lines a person has written before proposing a game. */
const KNOWN_AFTER = 3
const REMEMBERED = 12

interface Talk {
  said: string[]
  timer?: NodeJS.Timeout
}

/** Lets simulated people answer most messages, and greet new users. */
export class SimulatedPeople {
  readonly #talks = new Map<string, Talk>()
  readonly #greeted = new Map<Account, number>()
  #round: NodeJS.Timeout | undefined

  constructor(
    private readonly world: World,
    readonly pace: Pace,
  ) {
    world.messages.onDelivered.push((record) => this.#hear(record))
    this.#lookAround()
  }

  stop(): void {
    clearTimeout(this.#round)
    for (const { timer } of this.#talks.values()) clearTimeout(timer)
  }

  /** Writes to the other side at the beginning of a call, since simulated people have no voice. */
  greetInCall(me: Account, other: Account): void {
    this.#say(me, other, TEXT, oneOf(IN_CALL))
  }

  #hear(record: IMChatData): void {
    const me = this.world.accounts.get(record.recv_user_id)!
    const other = this.world.accounts.get(record.send_user_id)!
    if (!isSimulated(me) || isSimulated(other) || UNANSWERED.has(record.message_type)) return
    const talk = this.#talkOf(me, other)
    clearTimeout(talk.timer)
    talk.timer = later(this.pace.read, () => {
      this.world.messages.read(me.id, String(other.id))
      if (Math.random() > ANSWERED && talk.said.length > 0) return
      talk.timer = later(this.pace.type, () => this.#answer(me, other, record, talk))
    })
  }

  #answer(me: Account, other: Account, record: IMChatData, talk: Talk): void {
    const { message_type: kind, content, attr, id } = record
    if (kind === TOPIC && Array.isArray(attr.option)) {
      const options: string[] = attr.option
      const select = 1 + Math.floor(Math.random() * options.length)
      const option = options[select - 1]!
      const reply = { chat_id: id, select, title: attr.title, option }
      return this.#say(me, other, TOPIC_REPLY, `[话题] ${option}`, reply)
    }
    const isCall = kind === VIDEO_CALL || kind === VOICE_CALL
    const lastCall = isCall && this.world.calls.past(me).find((call) => call.other(me) === other)
    const hasTalked = Boolean(lastCall && lastCall.answered)
    if (!isCall && talk.said.length >= KNOWN_AFTER && Math.random() < PLAYFUL) return this.#play(me, other)
    const line = answerTo(me, { kind, text: content, hasTalked }, talk.said, Math.random, this.world.now())
    talk.said = [...talk.said, line].slice(-REMEMBERED)
    this.#say(me, other, TEXT, line)
  }

  #play(me: Account, other: Account): void {
    if (Math.random() < 0.5) return this.#say(me, other, TOPIC, '[话题]', topic(Math.random))
    const isTruth = Math.random() < 0.5
    const ex = Math.floor(this.world.now() / SECOND) + CHALLENGE_TIME
    const challenge = { dice: throwDice(Math.random), ex }
    this.#say(me, other, isTruth ? TRUTH : DARE, isTruth ? '[真心话]' : '[大冒险]', challenge)
  }

  #lookAround(): void {
    this.#round = later(this.pace.greet, () => {
      this.#greetSomebody()
      this.#lookAround()
    })
  }

  #greetSomebody(): void {
    const { world } = this
    const everybody = world.everybody.filter((account) => world.isOnline(account))
    const newcomers = everybody.filter(
      (account) =>
        !isSimulated(account) &&
        world.isRecommended(account) &&
        account.open_system_accost === ON &&
        isNew(account, world.now()) &&
        (this.#greeted.get(account) ?? 0) < MOST_GREETINGS,
    )
    const [newcomer] = sample(newcomers, 1)
    if (!newcomer) return
    const strangers = everybody.filter(
      (account) =>
        isSimulated(account) &&
        account.sex !== newcomer.sex &&
        !world.greetings.has(account.id, newcomer.id) &&
        !world.greetings.has(newcomer.id, account.id) &&
        !world.areApart(account, newcomer),
    )
    const [stranger] = sample(strangers, 1)
    if (!stranger) return
    const greeted = this.#greeted.get(newcomer) ?? 0
    this.#greeted.set(newcomer, greeted + 1)
    // With the first greeting, a man is also offered a free trial chat.
    if (greeted === 0 && newcomer.sex === MALE) this.#offerTrial(newcomer, stranger)
    const content = oneOf(GREETINGS)
    this.#talkOf(stranger, newcomer).said.push(content)
    this.#say(stranger, newcomer, GREETING, content)
  }

  #offerTrial(newcomer: Account, stranger: Account): void {
    const pair = { activity_id: newcomer.id, to_user_id: stranger.id, type: 1 }
    this.world.signal(newcomer.id, 'trigger_try_chat_signal', { ...pair, item: { ...stranger, online: 1 } })
  }

  #say(me: Account, other: Account, kind: number, content: string, attr = {}): void {
    const { sending, blocks } = this.world
    if (blocks.has(other.id, me.id)) return
    keepRich(me)
    sending.deliver(sending.make(me, other, { kind, content, attr }, sending.charge(me, other)))
  }

  #talkOf(me: Account, other: Account): Talk {
    const key = `${me.id}_${other.id}`
    let talk = this.#talks.get(key)
    if (!talk) this.#talks.set(key, (talk = { said: [] }))
    return talk
  }
}

export const isSimulated = (account: Account) => account.always_online && !isOfficial(account)

/** Gives a simulated person new coins, so that they never run out. */
export function keepRich(person: Account): void {
  person.coin = Math.max(person.coin, 2000)
}

export const later = ([from, to]: [number, number], act: () => void) =>
  setTimeout(act, from + Math.random() * (to - from)).unref()
