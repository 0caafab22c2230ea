import { randomBytes } from 'node:crypto'

interface Session {
  token: string
  /** With this signature, the user logs in to the message service. */
  imSig: string
}

const secret = () => randomBytes(24).toString('hex')

/** One session for each account: a new sign-in ends the one before. */
export class Sessions {
  /** Runs when a session ends, also if the reason is a new sign-in of the same user. */
  onEnd: (userId: number) => void = () => {}

  readonly #open = new Map<number, Session>()

  start(userId: number): Session {
    this.end(userId)
    const session = { token: secret(), imSig: secret() }
    this.#open.set(userId, session)
    return session
  }

  of(userId: number): Session | undefined {
    return this.#open.get(userId)
  }

  /** The id of the user who has this token. */
  userOf(token: string): number | undefined {
    return [...this.#open].find(([, session]) => session.token === token)?.[0]
  }

  renewImSig(userId: number): string {
    const session = this.#open.get(userId)
    if (!session) throw new Error(`no session of ${userId}`)
    return (session.imSig = secret())
  }

  end(userId: number): void {
    if (this.#open.delete(userId)) this.onEnd(userId)
  }
}
