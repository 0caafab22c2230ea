import { type ReactNode, type UIEvent, useLayoutEffect, useRef } from 'react'
import { cx } from './cx'
import { PullToRefresh } from './PullToRefresh'
import styles from './SwipedPages.module.css'

interface Props<Item> {
  items: Item[]
  /** The page that shows. */
  index: number
  /** A finger has brought another one. */
  onIndex: (index: number) => void
  /** Draws the page that shows, and those next to it ahead. */
  render: (item: Item, place: number) => ReactNode
  onRefresh?: () => Promise<unknown>
  /** Comes into view while the last page is pulled up; fills the screen where there is none. */
  end?: ReactNode
  /** It stays in view, for a tap. */
  isEndHeld?: boolean
}

/** Pages one under the other, each as large as the screen. */
export function SwipedPages<Item>({ items, index, onIndex, render, onRefresh, end, isEndHeld }: Props<Item>) {
  const scroller = useRef<HTMLDivElement>(null)
  /** The page that it has been scrolled to. */
  const shown = useRef(0)
  useLayoutEffect(() => {
    if (index === shown.current) return
    const element = scroller.current!
    element.scrollTop = index * element.clientHeight
    shown.current = index
  }, [index])
  const scrolled = ({ currentTarget: { scrollTop, clientHeight } }: UIEvent<HTMLElement>) => {
    const place = Math.min(Math.round(scrollTop / clientHeight), items.length - 1)
    if (place < 0 || place === shown.current) return
    shown.current = place
    onIndex(place)
  }
  return (
    <PullToRefresh scroller={scroller} className={styles.pages} onRefresh={onRefresh} onScroll={scrolled}>
      {items.map((item, place) => (
        <section key={place} className={styles.page} inert={place !== index}>
          {Math.abs(place - index) <= 1 && render(item, place)}
        </section>
      ))}
      {end && (
        <div className={cx(styles.end, items.length === 0 ? styles.whole : isEndHeld && styles.held)}>
          {end}
        </div>
      )}
    </PullToRefresh>
  )
}
