import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { rem } from './rem'

/** The number of rows to scroll before other rows are drawn. Drawing more often would cost the browser too much. */
const STEP = 16
/** Rows that are drawn beyond those in sight, on either side. */
const AHEAD = 12
/** Height of a tall phone, in px on a 375 px wide screen. Higher windows also show some of the rows of `AHEAD`. */
const SCREEN = 900
/** In px per millisecond. No new rows are drawn during faster scrolling: slow phones would lag, and nobody can read. */
const FAST = 4

interface Props<Item> {
  items: Item[]
  /** Of a row, in px on a 375 px wide screen. */
  height: number
  /** Draws a row, which needs a `key`. */
  render: (item: Item) => ReactNode
  /** The class of the space above and below the drawn rows, which looks like rows that are still loading. */
  blank: string | undefined
}

/** A long list whose rows are all equally high. Only the rows in sight are drawn, and some above and below them. */
export function EvenRows<Item>({ items, height, render, blank }: Props<Item>) {
  const list = useRef<HTMLDivElement>(null)
  const [step, setStep] = useState(0)
  const count = items.length
  useLayoutEffect(() => {
    let frame = 0
    let last = { top: 0, time: 0 }
    const look = (time: number) => {
      const { top, height: whole } = list.current!.getBoundingClientRect()
      const isFlying = Math.abs(top - last.top) > FAST * (time - last.time)
      last = { top, time }
      if (isFlying) frame = requestAnimationFrame(look)
      else setStep(Math.max(0, Math.floor((-top * count) / whole / STEP) || 0))
    }
    const scrolled = ({ target }: Event) => {
      if (!(target as Node).contains(list.current)) return
      // Waits for the next frame: other listeners may still measure elements, which is slow after the page has changed.
      cancelAnimationFrame(frame)
      frame = requestAnimationFrame(look)
    }
    look(performance.now())
    addEventListener('scroll', scrolled, { capture: true, passive: true })
    return () => {
      removeEventListener('scroll', scrolled, { capture: true })
      cancelAnimationFrame(frame)
    }
  }, [count])
  const first = Math.max(0, step * STEP - AHEAD)
  const end = Math.min(count, step * STEP + STEP + Math.ceil(SCREEN / height) + AHEAD)
  return (
    <div ref={list} style={{ height: rem(count * height), contain: 'strict' }}>
      <div className={blank} style={{ height: rem(first * height) }} />
      {items.slice(first, end).map(render)}
      <div className={blank} style={{ height: rem((count - end) * height) }} />
    </div>
  )
}
