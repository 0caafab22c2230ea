import type { IMChatData } from '@contract/records/im'
import { DAY } from '../time'

/** The key for one kind of message from one user to another. */
export const keyOf = (from: number, to: number, kind: number) => `${from}_${to}_${kind}`

/** Messages that the server has composed, and that the sender's app has still to send. Each can be sent only once. */
export class Deliveries {
  readonly #open = new Map<string, IMChatData[]>()

  add(record: IMChatData): void {
    const key = keyOf(record.send_user_id, record.recv_user_id, record.message_type)
    this.#open.set(key, [...(this.#open.get(key) ?? []), record])
  }

  oldest(from: number, to: number, kind: number): IMChatData | undefined {
    return this.#open.get(keyOf(from, to, kind))?.[0]
  }

  /** Removes and returns the message with this file, or the oldest one if `link` is missing. */
  take(from: number, to: number, kind: number, link?: unknown): IMChatData | undefined {
    const open = this.#open.get(keyOf(from, to, kind)) ?? []
    const index = link ? open.findIndex(({ attr }) => attr.link === link) : 0
    return index < 0 ? undefined : open.splice(index, 1)[0]
  }

  /** All messages that the app of this user has still to send. */
  from(sender: number): IMChatData[] {
    return [...this.#open.values()].flat().filter(({ send_user_id }) => send_user_id === sender)
  }

  /** Deletes all messages of a user whose account is gone. */
  forget(sender: number): void {
    for (const key of this.#open.keys()) if (key.startsWith(`${sender}_`)) this.#open.delete(key)
  }
}

/** How long an offer is valid: not just until midnight, since the popup with the offer may stay open for hours. */
const OFFERED_FOR = DAY

/** Greeting gifts and online notices that the server has offered a user to send: one of each kind to each person. */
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
