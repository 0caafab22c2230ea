interface Parts {
  /** Scrolls up and down. */
  scroller: HTMLElement
  /** Sticks to the top with its lower part; `fold` is the upper one, which gives way. */
  header: HTMLElement
  fold: HTMLElement
  /** Scrolls sideways. Its children are the lists. */
  pager: HTMLElement
  /** The titles, and the line that marks the chosen one. */
  titles: HTMLElement
  line: HTMLElement
}

/** What is moved of a list. The list itself stays: Firefox swipes to none that hangs below the pager. */
const contentOf = (list: HTMLElement) => list.firstElementChild as HTMLElement

/**
 * Several lists side by side under one header, in one scroll container. Scrolling moves the header away first; a
 * finger can push the lists sideways; every list keeps its place.
 *
 * Only the settled list has a height. Its neighbours hang beside it, moved so that their own place is in view.
 */
export class TabScroller {
  readonly #parts: Parts
  readonly #onIndex: (index: number) => void
  readonly #ended = new AbortController()
  readonly #sizes: ResizeObserver
  #settled = 0
  /** How far each of the other lists is scrolled. */
  #places: number[] = []
  /** How much of the header is out of sight at most. Less than its fold only after a change to a list further down. */
  #folded = 0
  #lastTop = 0
  /** The list that a tap leads to; those on the way do not count as chosen. */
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

  /** Back to the very beginning. */
  toTop(): void {
    this.#parts.scroller.scrollTop = 0
  }

  /** A list starts anew: whoever comes to it sees its first rows. */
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

  /** The line keeps to the middle of the title, and between two titles while a finger is between two lists. */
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
