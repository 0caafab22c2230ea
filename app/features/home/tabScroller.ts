interface Parts {
  /** Scrolls up and down. */
  scroller: HTMLElement
  /** Its lower part, with the titles, sticks to the top. `fold`, the upper part, scrolls out of view. */
  header: HTMLElement
  fold: HTMLElement
  /** Scrolls sideways. Its children are the lists. */
  pager: HTMLElement
  /** The titles, and the line that marks the chosen one. */
  titles: HTMLElement
  line: HTMLElement
}

/**
 * The part of a list that is moved up or down, so that a swipe shows the list at its own scroll position. The list
 * itself stays in place: Firefox does not swipe to a list that was moved below the pager.
 */
const contentOf = (list: HTMLElement) => list.firstElementChild as HTMLElement

/**
 * Scrolls several lists side by side under one header, in one scroll container. Scrolling down first moves the header
 * out of view. The user can swipe from list to list, and every list keeps its scroll position.
 *
 * Only the settled list, on which the pager has come to rest, has a height. The others overflow beside it, and are
 * shifted up or down so that a swipe shows them at their own scroll position.
 */
export class TabScroller {
  readonly #parts: Parts
  readonly #onIndex: (index: number) => void
  readonly #ended = new AbortController()
  readonly #sizes: ResizeObserver
  #settled = 0
  /** The scroll position at which the user has left each list, in px. */
  #places: number[] = []
  /**
   * How many px of the header can scroll out of view: all of `fold`, its upper part, but less after a swipe to a list
   * that is scrolled down, so that the header does not move.
   */
  #folded = 0
  #lastTop = 0
  /** The list to which a tap on its title scrolls. Lists that are passed on the way are not reported to `onIndex`. */
  #aim: number | null = null

  constructor(parts: Parts, onIndex: (index: number) => void) {
    this.#parts = parts
    this.#onIndex = onIndex
    const { signal } = this.#ended
    const options = { passive: true, signal }
    parts.pager.children[0].toggleAttribute('data-settled', true)
    parts.scroller.addEventListener('scroll', () => this.#scrolled(), options)
    parts.pager.addEventListener('scroll', () => this.#pushed(), options)
    parts.pager.addEventListener('pointerdown', () => (this.#aim = null), options)
    this.#sizes = new ResizeObserver(() => {
      // A covered page has no size.
      if (parts.pager.clientWidth === 0) return
      this.#fold(this.#height)
      this.#pushed()
    })
    for (const part of [parts.fold, parts.titles]) this.#sizes.observe(part)
  }

  dispose(): void {
    this.#ended.abort()
    this.#sizes.disconnect()
  }

  /** Moves to a list. */
  show(index: number): void {
    const { pager } = this.#parts
    this.#aim = index
    pager.scrollTo({ left: index * pager.clientWidth, behavior: 'smooth' })
  }

  /** Scrolls up until the whole header is in view. */
  toTop(): void {
    this.#parts.scroller.scrollTop = 0
  }

  /** Resets a list to its first rows, even if it is not the one in view. */
  restart(index: number): void {
    this.#places[index] = 0
    if (index === this.#settled) this.#parts.scroller.scrollTop = this.#hidden
  }

  get #height(): number {
    return this.#parts.fold.offsetHeight
  }

  /** How much of the header is out of sight. */
  get #hidden(): number {
    return Math.min(this.#parts.scroller.scrollTop, this.#folded)
  }

  #fold(height: number): void {
    const { header } = this.#parts
    this.#folded = height
    header.style.top = `${-height}px`
    header.toggleAttribute('data-over', height < this.#height)
  }

  #scrolled(): void {
    const top = this.#parts.scroller.scrollTop
    const down = top - this.#lastTop
    this.#lastTop = top
    if (this.#folded === this.#height) return
    if (top <= this.#folded) this.#fold(this.#height)
    else if (down > 0) this.#fold(Math.min(this.#height, this.#folded + down))
  }

  #pushed(): void {
    const { pager, scroller } = this.#parts
    const at = pager.scrollLeft / pager.clientWidth
    const place = scroller.scrollTop - this.#hidden
    for (const [index, list] of this.#lists.entries())
      contentOf(list).style.translate =
        index === this.#settled ? '' : `0 ${place - (this.#places[index] ?? 0)}px`
    this.#moveLine(at)
    const nearest = Math.round(at)
    const isThere = Math.abs(at - nearest) < 0.01
    if (isThere) this.#settle(nearest)
    if (this.#aim === null) this.#onIndex(nearest)
    else if (isThere && nearest === this.#aim) this.#aim = null
  }

  get #lists(): HTMLElement[] {
    return [...this.#parts.pager.children] as HTMLElement[]
  }

  #settle(index: number): void {
    if (index === this.#settled) return
    const { scroller } = this.#parts
    const hidden = this.#hidden
    const place = this.#places[index] ?? 0
    this.#places[this.#settled] = scroller.scrollTop - hidden
    this.#settled = index
    for (const [other, list] of this.#lists.entries()) list.toggleAttribute('data-settled', other === index)
    contentOf(this.#lists[index]).style.translate = ''
    this.#fold(place > 0 ? hidden : this.#height)
    scroller.scrollTop = this.#lastTop = hidden + place
  }

  /** Moves the line under a title, or between two titles during a swipe. Halfway from list 0 to list 1, `at` is 0.5. */
  #moveLine(at: number): void {
    const { titles, line } = this.#parts
    const middle = (index: number) => {
      const { offsetLeft, offsetWidth } = titles.children[index] as HTMLElement
      return offsetLeft + offsetWidth / 2
    }
    const from = Math.max(0, Math.floor(at))
    const to = Math.min(from + 1, titles.children.length - 1)
    if (from > to) return
    line.style.translate = `${middle(from) + (middle(to) - middle(from)) * (at - from)}px`
  }
}
