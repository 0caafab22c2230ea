import { type ReactNode, type UIEvent, useLayoutEffect, useRef } from 'react'
import { cx } from './cx'
import { PullToRefresh } from './PullToRefresh'
import styles from './SwipedPages.module.css'

interface Props<Item> {
  items: Item[]
  /** The page that is shown. */
  index: number
  /** The user has swiped to another page. */
  onIndex: (index: number) => void
  /** Draws a page. Only the shown page and the pages next to it are drawn. */
  render: (item: Item, place: number) => ReactNode
  onRefresh?: () => Promise<unknown>
  /** Comes into view while the last page is pulled up. If there are no pages, it fills the screen. */
  end?: ReactNode
  /** `end` stays in view after it was pulled up, so that the user can tap on it. */
  isEndHeld?: boolean
}

/** Pages one under the other, each as large as the screen. */
export function SwipedPages<Item>({ items, index, onIndex, render, onRefresh, end, isEndHeld }: Props<Item>) {
  const scroller = useRef<HTMLDivElement>(null)
  /** The page that the user has scrolled to. */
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
