const PATIENCE = 10_000

/** An order at the payment provider, which shows a page to pay it and knows whether it has been paid. */
export class CashierOrder {
  readonly address: string
  readonly #page: URL

  constructor(
    page: URL,
    /** The provider's number of the order. */
    readonly trade: string,
  ) {
    this.#page = page
    const address = new URL(page)
    address.searchParams.set('trade', trade)
    this.address = address.href
  }

  /** Calls `done` when the user has paid or cancelled on the provider's page. Returns a function that ends this. */
  onDone(page: Window, done: () => void): () => void {
    const listener = ({ source, origin, data }: MessageEvent) => {
      if (source !== page || origin !== this.#page.origin) return
      if (data?.kind === 'cashier' && data.trade === this.trade) done()
    }
    addEventListener('message', listener)
    return () => removeEventListener('message', listener)
  }

  /** Closes the order. True if it was already paid; if not, it can no longer be paid. Fails without an answer. */
  close(): Promise<boolean> {
    return this.#isPaid('close')
  }

  /** Whether the order has been paid. Fails without an answer. */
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
