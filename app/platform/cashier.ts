const PATIENCE = 10_000

/** An order that lies with the payment provider, who shows its page and knows how it stands. */
export class CashierOrder {
  readonly address: string
  readonly #page: URL

  constructor(
    page: URL,
    /** Its number there. */
    readonly trade: string,
  ) {
    this.#page = page
    const address = new URL(page)
    address.searchParams.set('trade', trade)
    this.address = address.href
  }

  /** Calls back when the page of the provider has nothing more to do. Returns how to stop listening. */
  onDone(page: Window, done: () => void): () => void {
    const listener = ({ source, origin, data }: MessageEvent) => {
      if (source !== page || origin !== this.#page.origin) return
      if (data?.kind === 'cashier' && data.trade === this.trade) done()
    }
    addEventListener('message', listener)
    return () => removeEventListener('message', listener)
  }

  /** Ends it: true when it has been paid; otherwise nobody can pay it any more. Fails without an answer. */
  close(): Promise<boolean> {
    return this.#isPaid('close')
  }

  /** Whether it has been paid by now. Fails without an answer. */
  isPaid(): Promise<boolean> {
    return this.#isPaid('look')
  }

  async #isPaid(action: 'look' | 'close'): Promise<boolean> {
    const reply = await fetch(this.#page, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ trade: this.trade, action }),
      signal: AbortSignal.timeout(PATIENCE),
    })
    // An order that the provider does not know was never paid.
    if (reply.status === 404) return false
    if (!reply.ok) throw new Error(`cashier: HTTP ${reply.status}`)
    return (await reply.json()).state === 'paid'
  }
}
