import { createHash } from 'node:crypto'

/** All kept replies together, in characters, and what each needs beside its text. */
const ROOM = 50_000_000
const OVERHEAD = 300

const keyOf = (parts: unknown[]) => createHash('sha256').update(JSON.stringify(parts)).digest('base64')

interface Reply {
  text: Promise<string>
  length: number
  until: number
}

/**
 * The replies of the last minutes. Browsers and networks repeat a request whose reply they have lost: a repeat gets
 * that same reply, and nothing is done twice. What its sender has given up before it came is never done.
 */
export class Replies {
  readonly #kept = new Map<string, Reply>()
  #size = 0

  constructor(private readonly room = ROOM) {}

  /**
   * `request` names it and its sender. A repeat that comes while the first is being answered waits with it. Two with
   * one name differ by what they ask for.
   */
  once(
    request: unknown[],
    body: unknown,
    now: number,
    until: number,
    answer: () => Promise<string>,
  ): Promise<string> {
    const key = keyOf([...request, body])
    const held = this.#kept.get(key) ?? this.#kept.get(keyOf(request))
    return held ? held.text : this.#keep(key, answer(), now, until)
  }

  /** Its sender no longer waits for this request: unless it has come by now, this text is all that it will ever get. */
  giveUp(request: unknown[], now: number, until: number, text: string): void {
    const key = keyOf(request)
    if (!this.#kept.has(key)) void this.#keep(key, Promise.resolve(text), now, until)
  }

  #keep(key: string, text: Promise<string>, now: number, until: number): Promise<string> {
    this.#tidy(now)
    const reply: Reply = { text, length: 0, until }
    this.#kept.set(key, reply)
    return text.then((text) => {
      if (this.#kept.get(key) === reply) this.#size += reply.length = text.length + OVERHEAD
      return text
    })
  }

  /** Drops what has run out, and the oldest replies when there is no room. What is being answered stays. */
  #tidy(now: number): void {
    for (const [key, { length, until }] of this.#kept) {
      if (until >= now && this.#size <= this.room) return
      if (length === 0) continue
      this.#kept.delete(key)
      this.#size -= length
    }
  }
}
