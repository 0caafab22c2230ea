import type { GiftItem } from '@contract/records/gifts'
import { makeAutoObservable } from 'mobx'
import { StaleReply } from '@/core/net/failures'

interface TabOptions {
  title: string
  /** The gifts; null until they are loaded. */
  items(): GiftItem[] | null
  load(): Promise<unknown>
}

/** One list of gifts, and what is chosen in it. */
export class GiftTab {
  hasFailed = false
  /** How many pieces to give together. */
  count = 1
  /** The id of the chosen gift, which may have left the list. Null: the first gift is chosen. */
  chosen: number | null = null

  constructor(private readonly options: TabOptions) {
    makeAutoObservable<this, 'options'>(this, { options: false }, { autoBind: true })
  }

  get title(): string {
    return this.options.title
  }

  get items(): GiftItem[] | null {
    return this.options.items()
  }

  get selected(): GiftItem | null {
    const { items } = this
    return (this.chosen === null ? items?.[0] : items?.find(({ id }) => id === this.chosen)) ?? null
  }

  select({ id }: GiftItem): void {
    this.chosen = id
  }

  async load(): Promise<void> {
    this.hasFailed = false
    try {
      await this.options.load()
    } catch (error) {
      this.hasFailed = !(error instanceof StaleReply)
    }
  }
}
