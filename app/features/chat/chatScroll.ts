import { makeAutoObservable } from 'mobx'
import type { ChatRoom } from '@/services/chat/chatRoom'
import { RowHeights, type RowPlace } from './rowHeights'

/** In px. Only after scrolling so far are other rows drawn: each time costs the browser extra. */
const STEP = 2000
/** They reach this far beyond what is in sight. */
const MARGIN = 800
/** Who is no further from the end than this reads the newest messages. */
const NEAR = 60
const FAR = 2500
/** Older messages are fetched when fewer screens of them are left: a flick does not come to the end of what is there. */
const AHEAD = 9
const ARRIVAL = { duration: 200, easing: 'cubic-bezier(0.22, 0.8, 0.26, 1)' }

/**
 * Where the reader is in a chat, and which rows are drawn for that. The scroller counts from its end, so older
 * messages, the keyboard and panels move nothing. Only what changes below the reader has to be made up for.
 */
export class ChatScroll {
  /** Whole steps between the end and the reader. */
  step = 0
  isFar = false
  /** Messages that have come in while the reader was away from the end. */
  unseen = 0
  #distance = 0
  /** The lowest row in sight, and how much of it is hidden. */
  #anchor = { msgId: '', hidden: 0 }
  #newest = 0
  /** The last text under way that was shown. */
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

  /** Returns how to let go of the scroller. */
  attach(scroller: HTMLElement): () => void {
    this.#scroller = scroller
    scroller.addEventListener('scroll', this.#scrolled, { passive: true })
    this.#scrolled()
    return () => {
      scroller.removeEventListener('scroll', this.#scrolled)
      this.#watch.disconnect()
    }
  }

  /** Measures a row as long as it is drawn. Returns how that ends. */
  watch(row: HTMLElement): () => void {
    this.#watch.observe(row)
    return () => this.#watch.unobserve(row)
  }

  /** The rows have been drawn anew. */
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
    const isNear = this.#distance <= NEAR
    if (isNear || arrived.some(({ isSelf }) => isSelf)) this.toEnd()
    else this.unseen += arrived.length
    if (isNear) this.#slideIn(arrived.length)
  }

  /** The user sees what he has sent, also while it is under way. */
  #takeOutgoing(): void {
    const id = this.#room.outgoing.at(-1)?.id ?? ''
    if (id !== '' && id !== this.#outgoing) this.toEnd()
    this.#outgoing = id
  }

  /**
   * Chromium adds what a list has grown to a flick that is under way, since it counts from the end. A place that is set
   * anew stops that, but only when it differs.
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

  /** The list moves up to make room for new rows. In a burst only the first ones do that. */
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
    if (this.#distance <= NEAR) this.unseen = 0
    this.#loadAhead()
  }

  #measured(entries: ResizeObserverEntry[]): void {
    for (const { target, borderBoxSize } of entries)
      this.#heights.set((target as HTMLElement).dataset.id!, borderBoxSize[0]!.blockSize)
    this.#keepPlace()
  }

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
