import type { Days } from './days'

/** What is counted about users. The app gets these names as the `event_code` of tasks. */
export type TaskEvent =
  /** Signed in for the day. */
  | 'sign'
  /** Greeted somebody. */
  | 'accost'
  /** Wrote to somebody: each person counts once a day. */
  | 'chat'
  /** Wrote to somebody for the first time. */
  | 'new_chat'
  | 'follow'
  /** Seconds of calls, by their kind. */
  | 'voice_call'
  | 'video_call'
  /** Seconds of matched calls, and of all other video calls. */
  | 'match_call_times'
  | 'private_video_time'
  | 'call_received'
  | 'call_answered'
  /** Bought coins. */
  | 'recharge'
  | 'gift'
  | 'upload_avatar'
  | 'upload_picture'
  | 'upload_voice'
  /** Passed a check. */
  | 'real_certification'
  | 'real_name'
  | 'upload_appo_video'
  | 'upload_home_video'
  /** Posted to the square. */
  | 'release_news_dynamic'

interface Entry {
  day: number
  event: TaskEvent
  amount: number
}

/** What each user has done, day by day. */
export class Diary {
  readonly #entries = new Map<number, Entry[]>()

  constructor(private readonly days: Days) {}

  note(userId: number, event: TaskEvent, amount: number): void {
    const day = this.days.today
    const entries = this.#entries.get(userId) ?? []
    this.#entries.set(userId, entries)
    const held = entries.find((entry) => entry.day === day && entry.event === event)
    if (held) held.amount += amount
    else entries.push({ day, event, amount })
  }

  /** The amount of an event from day `from` on, up to the day before `before`. */
  count(userId: number, event: TaskEvent, from = 0, before = Infinity): number {
    const entries = this.#entries.get(userId) ?? []
    return entries
      .filter((entry) => entry.event === event && entry.day >= from && entry.day < before)
      .reduce((sum, { amount }) => sum + amount, 0)
  }
}
