/** A sheet closes if it was dragged this far (px of the screen), or this fast (px per millisecond). */
const FAR = 90
const FAST = 0.5

const scrolls = (element: Element) => element.scrollHeight > element.clientHeight + 1

/** Whether the touch is in a part of the sheet that can be scrolled. The sheet then does not move. */
function belongsToScroller(target: Element | null, sheet: Element): boolean {
  for (let element = target; element && element !== sheet; element = element.parentElement)
    if (scrolls(element) && getComputedStyle(element).overflowY !== 'visible') return true
  return false
}

/** Lets the user drag a sheet down. If it was dragged far or fast enough, it closes, otherwise it moves back up. */
export function draggableSheet(holder: HTMLElement, close: () => void): () => void {
  const ended = new AbortController()
  const { signal } = ended
  let start: { x: number; y: number; time: number } | null = null
  let way = 0

  const move = (to: number, smooth: boolean) => {
    holder.style.transition = smooth ? 'translate 200ms var(--ease)' : 'none'
    holder.style.translate = to ? `0 ${to}px` : ''
    way = to
  }
  holder.addEventListener(
    'touchstart',
    ({ touches, target, timeStamp }) => {
      const free = touches.length === 1 && !belongsToScroller(target as Element, holder)
      start = free ? { x: touches[0].clientX, y: touches[0].clientY, time: timeStamp } : null
    },
    { passive: true, signal },
  )
  holder.addEventListener(
    'touchmove',
    (event) => {
      if (!start || !event.cancelable) return
      // Something in the sheet already follows the finger.
      if (event.defaultPrevented) return void (start = null)
      const { clientX, clientY } = event.touches[0]
      // A finger that goes sideways turns pages inside the sheet.
      if (way === 0 && Math.abs(clientX - start.x) > Math.abs(clientY - start.y)) return void (start = null)
      event.preventDefault()
      move(Math.max(0, clientY - start.y), false)
    },
    { passive: false, signal },
  )
  const release = ({ timeStamp }: TouchEvent) => {
    if (!start || way === 0) return
    if (way > FAR || way / (timeStamp - start.time) > FAST) close()
    else move(0, true)
    start = null
  }
  holder.addEventListener('touchend', release, { signal })
  holder.addEventListener('touchcancel', () => move(0, true), { signal })
  return () => ended.abort()
}
