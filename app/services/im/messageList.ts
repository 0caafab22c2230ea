import type { ImMessage } from '@contract/relay'
import { makeAutoObservable, observableShallow, runInAction } from 'mobx'
import { type Placed, readOrDrop } from './convert'
import { imClient, isDone } from './imClient'

interface MessageListOptions<T> {
  /**
   * Returns the user id or the notice account whose messages are listed. Used again for each page, since the server's
   * configuration may change the names of the notice accounts.
   */
  peer(): string
  pageLength: number
  read(message: ImMessage): T
}

/**
 * The loaded messages of one conversation, the oldest first. Older pages are loaded on request, new messages are added
 * as they arrive. Each message is listed once, in the order of the relay.
 */
export class MessageList<T extends Placed> {
  list: T[] = []
  /** Whether the newest page has been loaded. */
  isLoaded = false
  isLoading = false
  hasFailed = false
  hasMore = true
  #byId = new Map<string, T>()
  /** The `msg_id` of the oldest message that was fetched: the next page ends before it. Null before the first page. */
  #cursor: string | null = null
  #round = 0
  readonly #options: MessageListOptions<T>

  constructor(options: MessageListOptions<T>) {
    this.#options = options
    makeAutoObservable(this, { list: observableShallow, find: false }, { autoBind: true })
  }

  /** The id of the newest message (empty if there is none), or null while the list has not been loaded. */
  get latest(): string | null {
    return this.isLoaded ? (this.list.at(-1)?.msg_id ?? '') : null
  }

  find(msgId: string): T | undefined {
    return this.#byId.get(msgId)
  }

  /** Inserts a message by its `seq`, or updates it if it is listed. */
  add(message: T): void {
    const isHeld = this.#byId.has(message.msg_id)
    this.#byId.set(message.msg_id, message)
    this.list.splice(this.#position(message.seq), isHeld ? 1 : 0, message)
  }

  remove({ msg_id, seq }: T): void {
    if (this.#byId.delete(msg_id)) this.list.splice(this.#position(seq), 1)
  }

  /** Fetches the newest page. It replaces everything that is held, except messages that are newer than the page. */
  refresh(): Promise<void> {
    return this.#load(null, ++this.#round)
  }

  /** Fetches older pages, and shows them together. Does nothing while some are being loaded, or if none are left. */
  async more(pages = 1): Promise<void> {
    if (!this.isLoading && this.hasMore) await this.#load(this.#cursor, this.#round, pages)
  }

  /** The history was deleted on the server: removes all messages, and loads those that have come meanwhile. */
  empty(): Promise<void> {
    this.#byId.clear()
    this.list.splice(0)
    this.isLoaded = false
    return this.refresh()
  }

  async #load(before: string | null, round: number, pages = 1): Promise<void> {
    const { peer, pageLength, read } = this.#options
    this.isLoading = true
    this.hasFailed = false
    const newest = this.list.at(-1)?.seq ?? 0
    const found: ImMessage[] = []
    let page: Awaited<ReturnType<typeof imClient.history>>
    do {
      page = await imClient.history(peer(), pageLength, found.at(-1)?.msg_id ?? before)
      if (round !== this.#round) return
      found.push(...(page.data ?? []))
    } while (page.data?.length === pageLength && --pages > 0)
    runInAction(() => {
      this.isLoading = false
      this.hasFailed = !isDone(page, '获取历史消息')
      this.hasMore = !page.data || page.data.length === pageLength
      // If a page has failed, the next attempt fetches that page.
      this.#cursor = found.at(-1)?.msg_id ?? before
      if (!page.data && found.length === 0) return
      if (before === null) this.#dropUpTo(found[0]?.seq ?? newest)
      for (const message of found) {
        const item = readOrDrop(read, message)
        if (item) this.add(item)
      }
      this.isLoaded = true
    })
  }

  #dropUpTo(seq: number): void {
    for (const { msg_id } of this.list.splice(0, this.#position(seq + 1))) this.#byId.delete(msg_id)
  }

  /** The index of the message with this `seq`, or the index where it belongs. */
  #position(seq: number): number {
    let from = 0
    let to = this.list.length
    if (to === 0 || this.list[to - 1]!.seq < seq) return to
    while (from < to) {
      const middle = (from + to) >> 1
      if (this.list[middle]!.seq < seq) from = middle + 1
      else to = middle
    }
    return from
  }
}
