import { type MouseEvent, type PointerEvent, useEffect, useState } from 'react'

/** Milliseconds after which a press is a long press. */
const HELD = 500
/** In px of the screen. If the finger moves further than this, it is no long press. */
const SLACK = 10

/** Recognises a long press of one element, or a click on it with the right mouse button. */
class LongPress {
  #timer = 0
  #start = { x: 0, y: 0 }
  #isRightButton = false
  onPress: (element: HTMLElement) => void = () => {}

  end = () => clearTimeout(this.#timer)

  readonly handlers = {
    onPointerDown: ({ button, clientX, clientY, currentTarget }: PointerEvent<HTMLElement>) => {
      this.end()
      this.#isRightButton = button !== 0
      if (this.#isRightButton) return
      this.#start = { x: clientX, y: clientY }
      this.#timer = window.setTimeout(() => {
        ignoreRelease()
        this.onPress(currentTarget)
      }, HELD)
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      if (Math.hypot(clientX - this.#start.x, clientY - this.#start.y) > SLACK) this.end()
    },
    onPointerUp: this.end,
    onPointerCancel: this.end,
    onPointerLeave: this.end,
    onContextMenu: (event: MouseEvent<HTMLElement>) => {
      event.preventDefault()
      // Phones also send this event during a long press. There the timer decides.
      if (this.#isRightButton) this.onPress(event.currentTarget)
    },
  }
}

/** Ignores the click at the end of a long press. It could hit something that has just opened under the finger. */
export function ignoreRelease(): void {
  const stop = (event: Event) => event.stopPropagation()
  const end = () => window.removeEventListener('click', stop, true)
  window.addEventListener('click', stop, { capture: true, once: true })
  window.addEventListener('pointerdown', end, { capture: true, once: true })
}

export function useLongPress(onPress: (element: HTMLElement) => void): LongPress['handlers'] {
  const [press] = useState(() => new LongPress())
  useEffect(() => {
    press.onPress = onPress
  })
  useEffect(() => press.end, [press])
  return press.handlers
}
