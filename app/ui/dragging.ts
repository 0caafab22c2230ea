/** A pointer that moves less than this taps. */
const SLOP = 6
/** The speed is that of the last moment before the release. */
const MOMENT = 80

export interface Way {
  x: number
  y: number
}

interface Drag {
  /** Whether this movement is one that the element follows; the page keeps the others. */
  begins(way: Way): boolean
  /** How far the pointer has come since it was put down. */
  move(way: Way): void
  /** The pointer was let go: how far from its start, and how fast, in px a millisecond. */
  end(way: Way, speed: Way): void
}

/**
 * Tells how a finger or the mouse drags an element. A drag is no tap: what lies under it is not clicked.
 * The element's `touch-action` has to leave the movement to it.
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
      // An event that cancels the drag tells no place.
      const last = trail.at(-1)!
      const first = trail.find(({ time }) => timeStamp - time < MOMENT) ?? last
      const time = Math.max(1, timeStamp - first.time)
      drag.end(
        { x: last.x - down.clientX, y: last.y - down.clientY },
        { x: (last.x - first.x) / time, y: (last.y - first.y) / time },
      )
    }
    // A quick pointer leaves the element before its first movement is told.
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

/** The click that follows a drag with the mouse. */
function swallowClick(): void {
  const swallow = (click: Event) => click.stopPropagation()
  window.addEventListener('click', swallow, { capture: true, once: true })
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }), 50)
}
