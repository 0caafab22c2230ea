import { createHash } from 'node:crypto'

/** All kept replies together, in characters, and what each needs beside its text. */
const ROOM = 50_000_000
const OVERHEAD = 300

interface Reply {
  text: Promise<string>
  length: number
  until: number
}

/**
 * The replies of the last minutes. Browsers and networks repeat a request whose reply they have lost: a repeat gets
 * that same reply, and nothing is done twice.
 */
export class Replies {
  readonly #kept = new Map<string, Reply>()
  #size = 0

  constructor(private readonly room = ROOM) {}

  /** `parts` tell one request from every other. A repeat that comes while the first is being answered waits with it. */
  once(parts: unknown[], now: number, until: number, answer: () => Promise<string>): Promise<string> {
    const key = createHash('sha256').update(JSON.stringify(parts)).digest('base64')
    const held = this.#kept.get(key)
    if (held) return held.text
    this.#tidy(now)
    const reply: Reply = { text: answer(), length: 0, until }
    this.#kept.set(key, reply)
    return reply.text.then((text) => {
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
