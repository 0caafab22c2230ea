import { createHash } from 'node:crypto'

/** For the replies to one user, and for those to everybody without one: in characters. */
const ROOM = 2_000_000
const COMMON_ROOM = 50_000_000
/** Whoever has only read something so long may read it anew: all users together would keep too much. */
const LONG = 2000
/** What each reply takes beside its text. */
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
  /** Done twice, it would count twice: its reply is kept longest. */
  isOnce: boolean
  now: number
  until: number
}

/**
 * The replies of the last minutes. Browsers and networks repeat a request whose reply they have lost: a repeat gets
 * that same reply, and nothing is done twice. What its sender has given up before it came is never done.
 */
export class Replies {
  readonly #others = new Map<string, Reply>()
  readonly #once = new Map<string, Reply>()
  #size = 0

  constructor(private readonly room = ROOM) {}

  /**
   * A repeat that comes while the first is being answered waits with it. Two with one name differ by what they ask for.
   */
  answer({ name, body, isOnce, now, until }: Asked, answer: () => Promise<string>): Promise<string> {
    const key = keyOf([...name, body])
    const held = this.#find(key) ?? this.#find(keyOf(name))
    return held ? held.text : this.#keep(isOnce ? this.#once : this.#others, key, answer(), now, until)
  }

  /** Its sender no longer waits for this request: unless it has come by now, this text is all that it will ever get. */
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

  /** Drops what has run out, and the oldest replies when there is no room. What is being answered stays. */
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

/** The replies to one user, and who may ask for them: his session, and the one before, which may repeat its sign-out. */
interface Room {
  replies: Replies
  tokens: string[]
}

/** One room for each user, so that nobody pushes out what belongs to somebody else. */
export class ReplyRooms {
  readonly #rooms = new Map<number, Room>()
  readonly #common = new Replies(COMMON_ROOM)

  constructor(private readonly isOpen: (userId: number, token: string) => boolean) {}

  /** Where the replies to whoever sends this are. A room outlives its session for as long as it holds replies. */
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
