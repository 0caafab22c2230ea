import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { rem } from './rem'

/** Other rows are drawn after so many rows of way. */
const STEP = 8
/** Rows that are drawn beyond those in sight, on either side. */
const AHEAD = 12
/** No screen is higher, in px of the canvas. */
const SCREEN = 900

interface Props<Item> {
  items: Item[]
  /** Of a row, in px of the canvas. */
  height: number
  /** Draws a row, under a key. */
  render: (item: Item) => ReactNode
}

/** A long list whose rows are all equally high. Only those near the reader are drawn. */
export function EvenRows<Item>({ items, height, render }: Props<Item>) {
  const list = useRef<HTMLDivElement>(null)
  const [step, setStep] = useState(0)
  const count = items.length
  useLayoutEffect(() => {
    let frame = 0
    const look = () => {
      const { top, height: whole } = list.current!.getBoundingClientRect()
      setStep(Math.max(0, Math.floor((-top * count) / whole / STEP) || 0))
    }
    const scrolled = ({ target }: Event) => {
      if (!(target as Node).contains(list.current)) return
      // Whoever else listens may still measure: that is quick as long as nothing has been drawn anew.
      cancelAnimationFrame(frame)
      frame = requestAnimationFrame(look)
    }
    look()
    addEventListener('scroll', scrolled, { capture: true, passive: true })
    return () => {
      removeEventListener('scroll', scrolled, { capture: true })
      cancelAnimationFrame(frame)
    }
  }, [count])
  const first = Math.max(0, step * STEP - AHEAD)
  const end = step * STEP + STEP + Math.ceil(SCREEN / height) + AHEAD
  return (
    <div
      ref={list}
      style={{ height: rem(count * height), paddingTop: rem(first * height), contain: 'strict' }}
    >
      {items.slice(first, end).map(render)}
    </div>
  )
}
