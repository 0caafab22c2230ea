import { type ReactNode, useEffect, useRef, useState } from 'react'
import { cx } from './cx'
import styles from './Turning.module.css'

interface Props<Item> {
  /** At least one. */
  items: Item[]
  keyOf: (item: Item) => number | string
  /** How long each item is shown, in milliseconds. */
  pause: number
  /** The items move upwards instead of sideways. */
  vertical?: boolean
  render: (item: Item) => ReactNode
}

/** Shows one item at a time, and goes on by itself. If other items are added or removed, the shown item stays. */
export function Turning<Item>({ items, keyOf, pause, vertical, render }: Props<Item>) {
  const [{ shown, left }, turn] = useState<{ shown?: number | string; left?: number | string }>({})
  const index = Math.max(
    0,
    items.findIndex((item) => keyOf(item) === shown),
  )
  const current = items[index]!
  const next = useRef(() => {})
  useEffect(() => {
    next.current = () => turn({ shown: keyOf(items[(index + 1) % items.length]!), left: keyOf(current) })
  })
  const turns = items.length > 1
  useEffect(() => {
    if (!turns) return
    const timer = setInterval(() => next.current(), pause)
    return () => clearInterval(timer)
  }, [turns, pause])

  const leaving = items.find((item) => keyOf(item) === left && item !== current)
  return (
    <div className={cx(styles.window, vertical && styles.vertical)}>
      {leaving && (
        <div key={keyOf(leaving)} className={cx(styles.item, styles.leaving)}>
          {render(leaving)}
        </div>
      )}
      <div key={keyOf(current)} className={cx(styles.item, leaving && styles.entering)}>
        {render(current)}
      </div>
    </div>
  )
}
