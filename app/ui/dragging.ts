/** In px of the screen. If the pointer moves less than this, it is a tap, not a drag. */
const SLOP = 6
/** The speed of a drag is measured over this many milliseconds before the release. */
const MOMENT = 80

/** A distance in px of the screen, or a speed in px per millisecond. */
export interface Way {
  x: number
  y: number
}

interface Drag {
  /** Whether the element follows a movement that begins like this. If not, the drag is ignored. */
  begins(way: Way): boolean
  /** The pointer has moved, and is now this far from the place where it was put down. */
  move(way: Way): void
  /** The pointer was released, at this distance from the place where it was put down. */
  end(way: Way, speed: Way): void
}

/**
 * Reports to `drag` how a finger or the mouse drags an element. After a drag, nothing is clicked. The `touch-action` of
 * the element must keep the browser from scrolling instead. Returns a function that ends this.
 */
export function dragging(element: HTMLElement, drag: Drag): () => void {
  let stop = () => {}

  const follow = (down: PointerEvent) => {
    if (!down.isPrimary || down.button !== 0) return
    stop()
    const released = new AbortController()
    stop = () => released.abort()
    let isDragged = false
    const trail: (Way & { time: number })[] = []

    const move = ({ clientX: x, clientY: y, pointerId, timeStamp: time }: PointerEvent) => {
      if (pointerId !== down.pointerId) return
      const way = { x: x - down.clientX, y: y - down.clientY }
      if (!isDragged) {
        if (Math.hypot(way.x, way.y) < SLOP) return
        if (!drag.begins(way)) return stop()
        isDragged = true
        element.setPointerCapture(pointerId)
      }
      trail.push({ x, y, time })
      drag.move(way)
    }
    const release = ({ pointerId, timeStamp }: PointerEvent) => {
      if (pointerId !== down.pointerId) return
      stop()
      if (!isDragged) return
      swallowClick()
      // A `pointercancel` event has no position, so the last movement is used.
      const last = trail.at(-1)!
      const first = trail.find(({ time }) => timeStamp - time < MOMENT) ?? last
      const time = Math.max(1, timeStamp - first.time)
      drag.end(
        { x: last.x - down.clientX, y: last.y - down.clientY },
        { x: (last.x - first.x) / time, y: (last.y - first.y) / time },
      )
    }
    // Listens on the window, since a quick pointer may leave the element before the first event.
    const options = { signal: released.signal }
    window.addEventListener('pointermove', move, options)
    window.addEventListener('pointerup', release, options)
    window.addEventListener('pointercancel', release, options)
  }

  element.addEventListener('pointerdown', follow)
  return () => {
    stop()
    element.removeEventListener('pointerdown', follow)
  }
}

/** Ignores the click that the browser reports after a drag with the mouse. */
function swallowClick(): void {
  const swallow = (click: Event) => click.stopPropagation()
  window.addEventListener('click', swallow, { capture: true, once: true })
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }), 50)
}
