import { makeAutoObservable } from 'mobx'
import type { ChatRoom } from '@/services/chat/chatRoom'
import { RowHeights, type RowPlace } from './rowHeights'

/** Px to scroll before other rows are drawn. Drawing them more often would slow the browser down. */
const STEP = 2000
/** At least this many px of rows are drawn beyond the visible ones, on either side. */
const MARGIN = 800
/** If the user is at most this many px from the end, new messages come into view by themselves. */
const NEAR = 60
/** If the user is farther than this many px from the newest message, a button leads back to it. */
const FAR = 2500
/** Older messages are fetched when fewer screens than this are left above, so that a flick does not reach the top. */
const AHEAD = 9
const ARRIVAL = { duration: 200, easing: 'cubic-bezier(0.22, 0.8, 0.26, 1)' }

/**
 * Keeps the scroll position in a chat, and chooses the rows to draw there. Positions count from the end of the list, so
 * older messages, the keyboard and panels do not change them. Only changes below the visible rows have to be corrected.
 */
export class ChatScroll {
  /** Number of whole `STEP`s between the end and the visible rows. */
  step = 0
  /** Whether the newest messages are on the screen. */
  isAtEnd = true
  isFar = false
  /** Number of messages that have come in while the user was away from the end. */
  unseen = 0
  /** Px between the end and the visible rows. */
  #distance = 0
  /** The lowest visible row, and how many px of it are hidden below the edge. */
  #anchor = { msgId: '', hidden: 0 }
  #newest = 0
  /** Id of the newest text that was still being sent at the last drawing. */
  #outgoing = ''
  #height = 0
  #scroller: HTMLElement | null = null
  #arrival: Animation | null = null
  readonly #heights = new RowHeights()
  readonly #watch = new ResizeObserver((entries) => this.#measured(entries))
  readonly #room: ChatRoom

  constructor(room: ChatRoom) {
    this.#room = room
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The last and the first drawn row. */
  get drawn(): { last: RowPlace; first: RowPlace } {
    const { rows } = this.#room
    const from = this.step * STEP
    const last = this.#heights.at(rows, from - MARGIN)
    return { last, first: this.#heights.at(rows, from + STEP + innerHeight + MARGIN, last) }
  }

  /** Follows the scrolling of this element. Returns a function that ends this. */
  attach(scroller: HTMLElement): () => void {
    this.#scroller = scroller
    scroller.addEventListener('scroll', this.#scrolled, { passive: true })
    this.#scrolled()
    return () => {
      scroller.removeEventListener('scroll', this.#scrolled)
      this.#watch.disconnect()
    }
  }

  /** Measures a row whenever its height changes. Returns a function that ends this. */
  watch(row: HTMLElement): () => void {
    this.#watch.observe(row)
    return () => this.#watch.unobserve(row)
  }

  /** The rows have been drawn or redrawn. */
  drew(): void {
    this.#takeArrivals()
    this.#takeOutgoing()
    this.#keepPlace()
    this.#keepFlick()
    this.#loadAhead()
  }

  toEnd(): void {
    this.#scroller!.scrollTop = 0
    this.#scrolled()
  }

  #takeArrivals(): void {
    const { rows } = this.#room
    const newest = rows.at(-1)?.seq ?? 0
    const before = this.#newest
    this.#newest = newest
    if (before === 0 || newest <= before) return
    const arrived = rows.slice(rows.findLastIndex(({ seq }) => seq <= before) + 1)
    const { isAtEnd } = this
    if (isAtEnd || arrived.some(({ isSelf }) => isSelf)) this.toEnd()
    else this.unseen += arrived.length
    if (isAtEnd) this.#slideIn(arrived.length)
  }

  /** Scrolls to the end when the user sends a text, without waiting until the server has accepted the text. */
  #takeOutgoing(): void {
    const id = this.#room.outgoing.at(-1)?.id ?? ''
    if (id !== '' && id !== this.#outgoing) this.toEnd()
    this.#outgoing = id
  }

  /**
   * Keeps the messages in place if the list grows during a flick: Chromium would scroll on by the added height. Setting
   * `scrollTop` to a different value prevents this, hence the +1.
   */
  #keepFlick(): void {
    const scroller = this.#scroller!
    const { scrollHeight, scrollTop } = scroller
    if (scrollHeight > this.#height && this.#distance > 0) {
      scroller.scrollTop = scrollTop + 1
      scroller.scrollTop = scrollTop
    }
    this.#height = scrollHeight
  }

  /** Moves the list up to make room for new rows. Rows that arrive during that movement do not start another. */
  #slideIn(count: number): void {
    if (this.#arrival?.playState === 'running') return
    const content = this.#scroller!.firstElementChild!
    const rows = [...content.querySelectorAll<HTMLElement>('[data-id]')].slice(-count)
    const way = rows.reduce((sum, row) => sum + row.offsetHeight, 0)
    this.#arrival = content.animate([{ transform: `translateY(${way}px)` }, { transform: 'none' }], ARRIVAL)
  }

  #scrolled = (): void => {
    const { rows } = this.#room
    this.#distance = Math.max(0, -this.#scroller!.scrollTop)
    const { last } = this.drawn
    const from = last.below <= this.#distance ? last : undefined
    const { index, below } = this.#heights.at(rows, this.#distance, from)
    this.#anchor = { msgId: rows[index]?.msg_id ?? '', hidden: this.#distance - below }
    this.step = Math.floor(this.#distance / STEP)
    this.isFar = this.#distance > FAR
    this.isAtEnd = this.#distance <= NEAR
    if (this.isAtEnd) this.unseen = 0
    this.#loadAhead()
  }

  #measured(entries: ResizeObserverEntry[]): void {
    for (const { target, borderBoxSize } of entries)
      this.#heights.set((target as HTMLElement).dataset.id!, borderBoxSize[0]!.blockSize)
    this.#keepPlace()
  }

  /** Corrects the position if rows below the visible ones have come, gone or changed their height. */
  #keepPlace(): void {
    if (this.#distance === 0) return
    const below = this.#heights.below(this.#room.rows, this.#anchor.msgId, this.drawn.last)
    if (below === null) return
    const distance = below + this.#anchor.hidden
    if (Math.abs(distance - this.#distance) < 1) return
    this.#distance = distance
    this.#scroller!.scrollTop = -distance
  }

  #loadAhead(): void {
    const { scrollHeight, clientHeight } = this.#scroller!
    const { isLoaded, hasMore, hasFailed } = this.#room.messages
    const isAhead = scrollHeight - this.#distance > AHEAD * clientHeight
    if (isLoaded && hasMore && !hasFailed && !isAhead) void this.#room.loadMore()
  }
}
