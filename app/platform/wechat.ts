import { bytesToHex, randomBytes } from '@noble/hashes/utils.js'

/** `errCode`: 0 consented, -2 cancelled, -4 refused; others are failures. Only 0 comes with a `code`. */
export interface WxAnswer {
  errCode: number
  code: string
}

const CANCELLED: WxAnswer = { errCode: -2, code: '' }
/** Milliseconds between two checks whether the consent page was closed. */
const WATCH = 300

/** One request for the user's consent to a login with WeChat. The answer has to contain the same random `state`. */
export class WxAttempt {
  readonly state = bytesToHex(randomBytes(16))
  readonly address: string
  readonly #origin: string

  constructor(page: URL, appId: string) {
    const address = new URL(page)
    address.search = String(new URLSearchParams({ appid: appId, state: this.state }))
    this.address = address.href
    this.#origin = address.origin
  }

  /** The answer that a message holds, if it comes from the consent page and belongs to this attempt. */
  read(
    { data, origin, source }: Pick<MessageEvent, 'data' | 'origin' | 'source'>,
    page: Window,
  ): WxAnswer | null {
    if (source !== page || origin !== this.#origin) return null
    if (data?.kind !== 'wx_auth' || data.state !== this.state) return null
    const errCode = Number(data.errCode)
    return { errCode, code: errCode === 0 ? String(data.code) : '' }
  }

  /** Resolves with the answer of the page. If the page is closed or `signal` aborts, the attempt is cancelled. */
  answerOf(page: Window, signal: AbortSignal): Promise<WxAnswer> {
    return new Promise((resolve) => {
      const ended = new AbortController()
      const end = (answer: WxAnswer) => {
        ended.abort()
        clearInterval(watch)
        resolve(answer)
      }
      const listener = (event: MessageEvent) => {
        const answer = this.read(event, page)
        if (answer) end(answer)
      }
      let wasClosed = false
      const watch = setInterval(() => {
        // An answer that was sent while closing may still be on its way.
        if (wasClosed) end(CANCELLED)
        wasClosed = page.closed
      }, WATCH)
      addEventListener('message', listener, { signal: ended.signal })
      signal.addEventListener('abort', () => end(CANCELLED), { signal: ended.signal })
    })
  }
}

/** Opens the consent page in a window of its own. Null if the browser blocks that. */
export function openConsentWindow({ address }: WxAttempt): Window | null {
  const page = window.open(address, 'wx_consent', 'popup,width=420,height=640')
  page?.focus()
  return page
}
