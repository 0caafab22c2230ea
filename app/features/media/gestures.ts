import { AT_REST, bounded, fitted, type Size, type View, zoomed } from './view'

interface Options {
  index: number
  onIndex(index: number): void
  onClose(): void
}

interface Point {
  x: number
  y: number
}

type Mode = 'rest' | 'press' | 'page' | 'pan' | 'pinch' | 'dismiss'

/** The gap between two pictures, in px on a 375 px wide screen. The style sheet has the same value. */
const GAP = 50
const SMALLEST = 0.8
const LARGEST = 5
/** The smallest scale while two fingers squeeze a picture. When they let go, it grows back to `SMALLEST`. */
const SQUEEZED = 0.64
const DOUBLE_TAP = 250
/** Px that a finger has to move before a press becomes a movement. */
const SLACK = 8
/** Speed in px a millisecond from which a movement is a flick. */
const FLICK = 0.4

const stretched = (way: number) => way * 0.35

/**
 * The gestures of the picture viewer. A swipe sideways shows the next picture; a swipe up or down, or a tap, closes the
 * viewer. Two fingers or a double tap enlarge a picture, which one finger can then move. On a desktop, the mouse wheel
 * enlarges a picture, too. The arrow keys, and scrolling sideways, show the next or the previous picture.
 */
export class ViewerGestures {
  #index: number
  #mode: Mode = 'rest'
  #view: View = AT_REST
  readonly #fingers = new Map<number, Point>()
  /** The beginning of the running gesture: where the fingers were, how far apart, and the view at that time. */
  #from: Point & { view: View; spread: number } = { x: 0, y: 0, view: AT_REST, spread: 0 }
  #last: Point & { time: number } = { x: 0, y: 0, time: 0 }
  #speed: Point = { x: 0, y: 0 }
  #lastTap = 0
  #tapTimer = 0
  #turnedAt = 0
  readonly #ended = new AbortController()

  constructor(
    private readonly frame: HTMLElement,
    private readonly track: HTMLElement,
    private readonly options: Options,
  ) {
    this.#index = options.index
    const { signal } = this.#ended
    frame.addEventListener('pointerdown', (event) => this.#pressed(event), { signal })
    frame.addEventListener('pointermove', (event) => this.#moved(event), { signal })
    frame.addEventListener('pointerup', (event) => this.#lifted(event), { signal })
    frame.addEventListener('pointercancel', (event) => this.#lifted(event), { signal })
    frame.addEventListener('wheel', (event) => this.#turned(event), { signal, passive: false })
    addEventListener('keydown', ({ key }) => this.#typed(key), { signal })
    addEventListener('resize', () => this.#reset(), { signal })
    this.#placeTrack(0, 0)
  }

  dispose(): void {
    this.#ended.abort()
    clearTimeout(this.#tapTimer)
  }

  get #size(): Size {
    return { width: this.frame.clientWidth, height: this.frame.clientHeight }
  }

  get #picture(): HTMLImageElement | null {
    return this.track.children[this.#index].querySelector('img')
  }

  get #end(): number {
    return this.track.children.length - 1
  }

  /** The point between the fingers, counted from the middle of the frame, and how far they are apart. */
  #touch(): Point & { spread: number } {
    const { left, top } = this.frame.getBoundingClientRect()
    const { width, height } = this.#size
    const [first, second = first] = [...this.#fingers.values()]
    return {
      x: (first.x + second.x) / 2 - left - width / 2,
      y: (first.y + second.y) / 2 - top - height / 2,
      spread: Math.hypot(first.x - second.x, first.y - second.y),
    }
  }

  #pressed(event: PointerEvent): void {
    if (event.button !== 0 || this.#fingers.size === 2) return
    this.frame.setPointerCapture(event.pointerId)
    this.#fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
    if (this.#fingers.size === 2 && (this.#mode === 'page' || this.#mode === 'dismiss')) return
    this.#begin(this.#fingers.size === 2 ? 'pinch' : 'press')
    this.#last = { ...this.#touch(), time: event.timeStamp }
    this.#speed = { x: 0, y: 0 }
  }

  #begin(mode: Mode): void {
    this.#mode = mode
    this.#from = { ...this.#touch(), view: this.#view }
  }

  #moved(event: PointerEvent): void {
    if (!this.#fingers.has(event.pointerId)) return
    this.#fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
    const touch = this.#touch()
    this.#measure(touch, event.timeStamp)
    const way = { x: touch.x - this.#from.x, y: touch.y - this.#from.y }
    if (this.#mode === 'press') this.#decide(way)
    if (this.#mode === 'pinch') this.#pinch(touch)
    if (this.#mode === 'pan') this.#pan(way)
    if (this.#mode === 'page') this.#placeTrack(this.#isPastEnd(way.x) ? stretched(way.x) : way.x, 0)
    if (this.#mode === 'dismiss') this.#place({ scale: 1 - Math.abs(way.y) / 2000, ...way }, 0)
  }

  #measure({ x, y }: Point, time: number): void {
    const past = time - this.#last.time
    if (past < 8) return
    this.#speed = { x: (x - this.#last.x) / past, y: (y - this.#last.y) / past }
    this.#last = { x, y, time }
  }

  /** Decides what one finger does, by its first direction and by whether the picture is enlarged. */
  #decide(way: Point): void {
    if (Math.hypot(way.x, way.y) < SLACK) return
    clearTimeout(this.#tapTimer)
    const isSideways = Math.abs(way.x) > Math.abs(way.y)
    if (this.#view.scale <= 1) return this.#begin(isSideways ? 'page' : 'dismiss')
    const isAtEdge = this.#held({ ...this.#view, x: this.#view.x + way.x }).x === this.#view.x
    this.#begin(isSideways && isAtEdge ? 'page' : 'pan')
  }

  #pinch({ x, y, spread }: Point & { spread: number }): void {
    const { view, spread: before, x: fromX, y: fromY } = this.#from
    const scale = Math.min(LARGEST, Math.max(SQUEEZED, (view.scale * spread) / (before || 1)))
    const grown = zoomed(view, scale, { x: fromX, y: fromY })
    this.#place({ scale, x: grown.x + x - fromX, y: grown.y + y - fromY }, 0)
  }

  #pan(way: Point): void {
    const { view } = this.#from
    const free = { scale: view.scale, x: view.x + way.x, y: view.y + way.y }
    const held = this.#held(free)
    this.#place(
      { ...held, x: held.x + stretched(free.x - held.x), y: held.y + stretched(free.y - held.y) },
      0,
    )
  }

  #lifted(event: PointerEvent): void {
    if (!this.#fingers.has(event.pointerId)) return
    const touch = this.#touch()
    this.#fingers.delete(event.pointerId)
    if (this.#fingers.size > 0) {
      // The finger that stays goes on moving the picture.
      if (this.#mode === 'pinch') this.#begin('pan')
      return
    }
    const mode = this.#mode
    this.#mode = 'rest'
    const isFresh = event.timeStamp - this.#last.time < 80
    const speed = isFresh ? this.#speed : { x: 0, y: 0 }
    if (mode === 'press' && event.type === 'pointerup') this.#tapped(touch, event.timeStamp)
    if (mode === 'page') this.#turnPage(touch.x - this.#from.x, speed.x)
    if (mode === 'dismiss') this.#dismiss(touch.y - this.#from.y, speed.y)
    if (mode === 'pan' || mode === 'pinch') this.#comeToRest(speed)
  }

  #tapped(point: Point, time: number): void {
    if (time - this.#lastTap > DOUBLE_TAP) {
      this.#lastTap = time
      this.#tapTimer = window.setTimeout(this.options.onClose, DOUBLE_TAP)
      return
    }
    clearTimeout(this.#tapTimer)
    this.#lastTap = 0
    if (this.#view.scale === 1) this.#place(this.#held(zoomed(this.#view, 2, point)), 150)
    else this.#place(AT_REST, 150)
  }

  #turnPage(way: number, speed: number): void {
    const isMeant = Math.abs(speed) > FLICK ? speed * way > 0 : Math.abs(way) > this.#size.width / 3
    this.#show(isMeant ? this.#index - Math.sign(way) : this.#index)
  }

  #dismiss(way: number, speed: number): void {
    const isMeant = Math.abs(speed) > FLICK ? speed * way > 0 : Math.abs(way) > this.#size.height / 6
    if (!isMeant) return this.#place(AT_REST, 300)
    this.#place({ ...this.#view, y: Math.sign(way) * this.#size.height }, 300)
    this.options.onClose()
  }

  /** Lets the picture glide on a little after a gesture, but not so far that a gap shows at its edge. */
  #comeToRest(speed: Point): void {
    const { scale, x, y } = this.#view
    const glide = 160
    this.#place(
      this.#held({ scale: Math.max(SMALLEST, scale), x: x + speed.x * glide, y: y + speed.y * glide }),
      300,
    )
  }

  #turned(event: WheelEvent): void {
    event.preventDefault()
    if (Math.abs(event.deltaX) > Math.abs(event.deltaY)) {
      if (event.timeStamp - this.#turnedAt > 400 && Math.abs(event.deltaX) > SLACK) {
        this.#turnedAt = event.timeStamp
        this.#show(this.#index + Math.sign(event.deltaX))
      }
      return
    }
    const { left, top } = this.frame.getBoundingClientRect()
    const point = {
      x: event.clientX - left - this.#size.width / 2,
      y: event.clientY - top - this.#size.height / 2,
    }
    const growth = Math.exp(-event.deltaY * (event.ctrlKey ? 0.01 : 0.002))
    const scale = Math.min(LARGEST, Math.max(1, this.#view.scale * growth))
    this.#place(this.#held(zoomed(this.#view, scale, point)), 0)
  }

  #typed(key: string): void {
    if (key === 'ArrowLeft') this.#show(this.#index - 1)
    if (key === 'ArrowRight') this.#show(this.#index + 1)
  }

  #isPastEnd(way: number): boolean {
    return (this.#index === 0 && way > 0) || (this.#index === this.#end && way < 0)
  }

  #show(index: number): void {
    const next = Math.min(this.#end, Math.max(0, index))
    if (next !== this.#index) {
      this.#place(AT_REST, 300)
      this.#index = next
      this.#view = AT_REST
      this.options.onIndex(next)
    }
    this.#placeTrack(0, 300)
  }

  #reset(): void {
    this.#place(AT_REST, 0)
    this.#placeTrack(0, 0)
  }

  /** The nearest view in which the picture leaves no needless gap (`bounded`). */
  #held(view: View): View {
    const picture = this.#picture
    if (!picture?.naturalWidth) return { ...AT_REST, scale: view.scale }
    const size = fitted({ width: picture.naturalWidth, height: picture.naturalHeight }, this.#size)
    return bounded(view, size, this.#size)
  }

  #place(view: View, time: number): void {
    this.#view = view
    const slide = this.track.children[this.#index].firstElementChild as HTMLElement
    slide.style.transition = time ? `transform ${time}ms var(--ease)` : 'none'
    slide.style.transform = `translate(${view.x}px, ${view.y}px) scale(${view.scale})`
  }

  #placeTrack(way: number, time: number): void {
    const step = this.#size.width + (GAP * this.#size.width) / 375
    this.track.style.transition = time ? `transform ${time}ms var(--ease)` : 'none'
    this.track.style.transform = `translateX(${way - this.#index * step}px)`
  }
}
