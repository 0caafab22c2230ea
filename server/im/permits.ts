import type { IMChatData } from '@contract/records/im'
import { DAY } from '../time'

/** One kind of message from somebody to somebody. */
export const keyOf = (from: number, to: number, kind: number) => `${from}_${to}_${kind}`

/** Records that the server made and their sender has still to pass on, each once. */
export class Deliveries {
  readonly #open = new Map<string, IMChatData[]>()

  add(record: IMChatData): void {
    const key = keyOf(record.send_user_id, record.recv_user_id, record.message_type)
    this.#open.set(key, [...(this.#open.get(key) ?? []), record])
  }

  oldest(from: number, to: number, kind: number): IMChatData | undefined {
    return this.#open.get(keyOf(from, to, kind))?.[0]
  }

  /** Takes the one with this file; the oldest where the sender names none. */
  take(from: number, to: number, kind: number, link?: unknown): IMChatData | undefined {
    const open = this.#open.get(keyOf(from, to, kind)) ?? []
    const index = link ? open.findIndex(({ attr }) => attr.link === link) : 0
    return index < 0 ? undefined : open.splice(index, 1)[0]
  }

  /** All that somebody has still to pass on. */
  from(sender: number): IMChatData[] {
    return [...this.#open.values()].flat().filter(({ send_user_id }) => send_user_id === sender)
  }

  /** Somebody sends nothing any more. */
  forget(sender: number): void {
    for (const key of this.#open.keys()) if (key.startsWith(`${sender}_`)) this.#open.delete(key)
  }
}

/** An offer may stay open on the screen for long, or come shortly before midnight. */
const OFFERED_FOR = DAY

/** Whom a user has just been offered for a greeting gift or an online notice: one message each. */
export class Offers {
  readonly #open = new Map<string, { content: string; until: number }>()

  add(from: number, to: number, kind: number, content: string, now: number): void {
    this.#open.set(keyOf(from, to, kind), { content, until: now + OFFERED_FOR })
  }

  take(from: number, to: number, kind: number, now: number): string | undefined {
    const key = keyOf(from, to, kind)
    const offer = this.#open.get(key)
    this.#open.delete(key)
    return offer && offer.until >= now ? offer.content : undefined
  }
}
