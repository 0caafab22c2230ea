/** How far the content has to be pulled for a refresh, in px of the screen. It stays there while the refresh runs. */
const REST = 56
/** A gesture with the wheel has ended when the wheel has not turned for this long, in milliseconds. */
const WHEEL_PAUSE = 250

/** How far the content moves if the finger moves this far: it follows more and more slowly. */
const resisted = (way: number) => (way * 0.55) / (1 + way / 500)

interface Options {
  /** The content has been pulled down (true), or is back in its place (false). */
  onPull(pulled: boolean): void
  onRefresh(): Promise<unknown>
}

/** Lets a scroll container be pulled down beyond its start. Returns a function that ends this. */
export function pullable(scroller: HTMLElement, { onPull, onRefresh }: Options): () => void {
  const content = scroller.firstElementChild as HTMLElement
  let offset = 0
  let refreshing = false

  const move = (to: number, smooth: boolean) => {
    content.style.transition = smooth ? 'translate 280ms var(--ease)' : 'none'
    content.style.translate = to ? `0 ${to}px` : ''
    offset = to
    if (to > 0) onPull(true)
  }
  const settled = () => {
    if (offset === 0) onPull(false)
  }
  const release = async () => {
    if (refreshing) return
    if (offset === 0) return settled()
    if (offset < REST) return move(0, true)
    refreshing = true
    move(REST, true)
    try {
      await onRefresh()
    } finally {
      refreshing = false
      move(0, true)
    }
  }

  let start: { x: number; y: number } | null = null
  const touchStart = ({ touches }: TouchEvent) => {
    const free = touches.length === 1 && scroller.scrollTop <= 0 && !refreshing
    start = free ? { x: touches[0].clientX, y: touches[0].clientY } : null
  }
  const touchMove = (event: TouchEvent) => {
    if (!start) return
    const way = event.touches[0].clientY - start.y
    const aside = Math.abs(event.touches[0].clientX - start.x)
    // A finger that first moves up or sideways scrolls instead.
    if (offset === 0 && (way <= 0 || aside > way || !event.cancelable)) {
      if (way !== 0 || aside !== 0) start = null
      return
    }
    event.preventDefault()
    move(resisted(Math.max(0, way)), false)
  }
  const touchEnd = () => {
    start = null
    void release()
  }

  let turned = 0
  let lastTurn = 0
  let startedAtTop = false
  let pause = 0
  const wheel = ({ deltaY, timeStamp }: WheelEvent) => {
    const atTop = scroller.scrollTop <= 0
    if (timeStamp - lastTurn > WHEEL_PAUSE) {
      startedAtTop = atTop
      turned = 0
    }
    lastTurn = timeStamp
    // If the gesture began further down, it only scrolls up to the start.
    if (!startedAtTop || !atTop || refreshing) return
    turned = Math.max(0, turned - deltaY)
    move(resisted(turned), true)
    clearTimeout(pause)
    pause = window.setTimeout(release, WHEEL_PAUSE)
  }

  content.addEventListener('transitionend', settled)
  scroller.addEventListener('touchstart', touchStart, { passive: true })
  scroller.addEventListener('touchmove', touchMove, { passive: false })
  scroller.addEventListener('touchend', touchEnd)
  scroller.addEventListener('touchcancel', touchEnd)
  scroller.addEventListener('wheel', wheel, { passive: true })
  return () => {
    clearTimeout(pause)
    content.removeEventListener('transitionend', settled)
    scroller.removeEventListener('touchstart', touchStart)
    scroller.removeEventListener('touchmove', touchMove)
    scroller.removeEventListener('touchend', touchEnd)
    scroller.removeEventListener('touchcancel', touchEnd)
    scroller.removeEventListener('wheel', wheel)
  }
}
