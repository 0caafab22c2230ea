import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { hooks } from './hooks'
import { StaleReply, TransportFailure } from './net/failures'

export interface Page<Item, Cursor> {
  items: Item[]
  /** Where the next page starts; null after the last one. */
  next: Cursor | null
}

interface PagedListOptions<Item, Cursor> {
  /** Fetches the page that starts at the cursor; null asks for the first. */
  load(cursor: Cursor | null): Promise<Page<Item, Cursor>>
  /** Rows with the same key are the same row. */
  keyOf(item: Item): number | string
}

/** Makes a `load` whose cursor is the page number, from 1. A page shorter than `pageLength` is the last. */
export const byPageNumber =
  <Item>(pageLength: number, fetch: (page: number) => Promise<Item[]>) =>
  async (cursor: number | null): Promise<Page<Item, number>> => {
    const page = cursor ?? 1
    const items = await fetch(page)
    return { items, next: items.length < pageLength ? null : page + 1 }
  }

/** Makes a `load` whose cursor is the id of the last row. A page shorter than `pageLength` is the last. */
export const byLastId =
  <Item>(pageLength: number, fetch: (lastId: number) => Promise<{ list: Item[]; last_id: number }>) =>
  async (cursor: number | null): Promise<Page<Item, number>> => {
    const { list, last_id } = await fetch(cursor ?? 0)
    return { items: list, next: list.length < pageLength ? null : last_id }
  }

/**
 * A list that loads page by page. If a page fails, the rows stay, and the page can be requested again. A refresh drops
 * the reply to any earlier request. If the rows change while a page is on its way, that page is requested again.
 */
export class PagedList<Item, Cursor = number> {
  items: Item[] = []
  /** Whether the first page has been loaded. */
  isLoaded = false
  isLoading = false
  hasFailed = false
  hasMore = false
  #next: Cursor | null = null
  /** The cursor of the page that was loaded last. */
  #last: Cursor | null = null
  /** How many rows the server has repeated since the last new one. */
  #repeats = 0
  #round = 0
  /** Counts the changes that this window has made to the rows. */
  #changes = 0
  readonly #options: PagedListOptions<Item, Cursor>

  constructor(options: PagedListOptions<Item, Cursor>) {
    this.#options = options
    makeAutoObservable(this, { items: observableRef }, { autoBind: true })
  }

  get isEmpty(): boolean {
    return this.isLoaded && this.items.length === 0
  }

  keyOf(item: Item): number | string {
    return this.#options.keyOf(item)
  }

  /** Loads the first page again. The present rows stay until it has come. */
  refresh(): Promise<void> {
    return this.#load(null, ++this.#round)
  }

  /** Fetches as many rows again as are loaded, not only the first page, so that the list does not jump. */
  renew(): Promise<void> {
    return this.#load(null, ++this.#round, this.items.length)
  }

  /** Fetches the next page. Does nothing while a page is on its way or after the last one. */
  async more(): Promise<void> {
    if (this.isLoading || !this.hasMore) return
    await this.#load(this.#next, this.#round)
  }

  /** Replaces fields of a row, after the server has taken the change. */
  change(key: number | string, fields: Partial<Item>): void {
    this.#changes++
    this.items = this.items.map((item) => (this.keyOf(item) === key ? { ...item, ...fields } : item))
  }

  /** Adds a new row at the start, after the server has accepted it. */
  prepend(item: Item): void {
    this.#changes++
    this.items = this.#merge([item], this.items)
  }

  /**
   * Removes a row that the server no longer lists. On the server the later rows have moved up, so the next `more`
   * repeats the page that was loaded last.
   */
  remove(key: number | string): void {
    this.#changes++
    const rest = this.items.filter((item) => this.keyOf(item) !== key)
    if (rest.length === this.items.length) return
    this.items = rest
    if (this.hasMore) this.#next = this.#last
  }

  /** Fetches the page at `cursor`, and further pages until there are `wanted` rows. */
  async #load(cursor: Cursor | null, round: number, wanted = 0): Promise<void> {
    this.isLoading = true
    this.hasFailed = false
    const changes = this.#changes
    try {
      let last = cursor
      let { items, next } = await this.#options.load(cursor)
      while (next !== null && items.length < wanted && round === this.#round) {
        last = next
        const page = await this.#options.load(next)
        items = [...items, ...page.items]
        next = page.next
      }
      if (round !== this.#round) return
      // The page was requested before the change, and may not contain it.
      if (changes !== this.#changes)
        return await this.#load(cursor === null ? null : this.#next, round, wanted)
      runInAction(() => {
        const before = cursor === null ? [] : this.items
        this.items = this.#merge(before, items)
        this.#repeats = this.items.length > before.length ? 0 : this.#repeats + items.length
        this.#last = last
        this.#next = next
        // Some lists, such as recommendations, begin again after their end.
        this.hasMore = next !== null && this.#repeats <= this.items.length
        this.isLoaded = true
      })
    } catch (error) {
      if (round !== this.#round || error instanceof StaleReply) return
      this.hasFailed = true
      // The list shows the failure at its end, which is out of sight when the user refreshes it at its start.
      if (cursor === null && this.isLoaded && error instanceof TransportFailure)
        hooks.toast('刷新失败,请稍后重试', 'center')
    } finally {
      if (round === this.#round) this.isLoading = false
    }
  }

  #merge(held: Item[], added: Item[]): Item[] {
    const rows = new Map(held.map((item) => [this.#options.keyOf(item), item]))
    for (const item of added) rows.set(this.#options.keyOf(item), item)
    return [...rows.values()]
  }
}
