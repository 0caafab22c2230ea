import { type MouseEvent, type PointerEvent, useEffect, useState } from 'react'

const HELD = 500
/** A finger that rests still moves a little. */
const SLACK = 10

/** One element that can be pressed long, by a finger or with the right mouse button. */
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
      // Phones send this for a finger too, at a moment of their own.
      if (this.#isRightButton) this.onPress(event.currentTarget)
    },
  }
}

/** The finger has yet to go: that is no tap, neither on what it pressed nor on what has opened over it. */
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
