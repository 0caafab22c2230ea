import { createHash } from 'node:crypto'

/** How many characters of replies are kept for one user, and for all requests without a session together. */
const ROOM = 2_000_000
const COMMON_ROOM = 50_000_000
/** Longer replies are kept only for `once` requests: all long replies to all users would take too much memory. */
const LONG = 2000
/** Each reply is counted as this many characters longer, since it takes more memory than its text. */
const OVERHEAD = 300

const keyOf = (parts: unknown[]) => createHash('sha256').update(JSON.stringify(parts)).digest('base64')

interface Reply {
  text: Promise<string>
  length: number
  until: number
}

interface Asked {
  /** Names the request and its sender. */
  name: unknown[]
  body: unknown
  /** Whether the endpoint has the option `once`: the request must not run twice, so its reply is kept longest. */
  isOnce: boolean
  now: number
  until: number
}

/**
 * Keeps the replies of the last minutes. If a reply gets lost, the app, the browser or the network repeats the request:
 * the repeat gets the kept reply, and does not run again. A request that the app has given up before it arrived does
 * not run at all.
 */
export class Replies {
  readonly #others = new Map<string, Reply>()
  readonly #once = new Map<string, Reply>()
  #size = 0

  constructor(private readonly room = ROOM) {}

  /**
   * Returns the kept reply to this request, or runs `answer`. A repeat that comes while `answer` runs waits for the
   * same reply. The body is part of the key, since different requests may have the same name.
   */
  answer({ name, body, isOnce, now, until }: Asked, answer: () => Promise<string>): Promise<string> {
    const key = keyOf([...name, body])
    const held = this.#find(key) ?? this.#find(keyOf(name))
    return held ? held.text : this.#keep(isOnce ? this.#once : this.#others, key, answer(), now, until)
  }

  /** The app has given a request up. If the request arrives later, it gets `text` as its reply, and does not run. */
  giveUp(name: unknown[], now: number, until: number, text: string): void {
    const key = keyOf(name)
    if (!this.#find(key)) void this.#keep(this.#once, key, Promise.resolve(text), now, until)
  }

  hasRunOut(now: number): boolean {
    this.#tidy(now)
    return this.#others.size + this.#once.size === 0
  }

  #find(key: string): Reply | undefined {
    return this.#once.get(key) ?? this.#others.get(key)
  }

  #keep(place: Map<string, Reply>, key: string, text: Promise<string>, now: number, until: number) {
    this.#tidy(now)
    const reply: Reply = { text, length: 0, until }
    place.set(key, reply)
    return text.then((text) => {
      if (place.get(key) !== reply) return text
      if (place === this.#others && text.length > LONG) place.delete(key)
      else this.#size += reply.length = text.length + OVERHEAD
      return text
    })
  }

  /**
   * Drops expired replies and, if there is too little room, the oldest of the others. Replies to `once` requests are
   * dropped last, and requests that are still running stay.
   */
  #tidy(now: number): void {
    for (const place of [this.#others, this.#once])
      for (const [key, { length, until }] of place) {
        if (until >= now && this.#size <= this.room) break
        if (length === 0) continue
        place.delete(key)
        this.#size -= length
      }
  }
}

/**
 * The replies to one user. They can be read with the last two tokens of the user, so that a sign-out can be repeated
 * even after the next sign-in.
 */
interface Room {
  replies: Replies
  tokens: string[]
}

/** Keeps the replies to each user apart, so that the requests of one user cannot push out the replies to another. */
export class ReplyRooms {
  readonly #rooms = new Map<number, Room>()
  readonly #common = new Replies(COMMON_ROOM)

  constructor(private readonly isOpen: (userId: number, token: string) => boolean) {}

  /**
   * The kept replies to this user, or `#common` if the token belongs to no session. After the session has ended, the
   * user's replies stay until they expire.
   */
  of(userId: number, token: string, now: number): Replies {
    const held = this.#rooms.get(userId)
    if (held?.tokens.includes(token)) return held.replies
    if (!this.isOpen(userId, token)) return this.#common
    for (const [id, { replies }] of this.#rooms) if (replies.hasRunOut(now)) this.#rooms.delete(id)
    const replies = held?.replies ?? new Replies()
    this.#rooms.set(userId, { replies, tokens: [token, ...(held?.tokens.slice(0, 1) ?? [])] })
    return replies
  }
}
