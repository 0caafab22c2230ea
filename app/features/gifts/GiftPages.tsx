/*
 * Splits a list of gifts into pages of eight in a horizontally scrolling track, with a row of dots
 * when there is more than one page. The scroll position is the source of truth: swipes and taps on
 * dots both move the track, and its scroll events set the current page.
 */
import type { GiftItem } from '@contract/records/gifts'
import { type ReactNode, type UIEvent, useLayoutEffect, useRef, useState } from 'react'
import { cx } from '@/ui/cx'
import styles from './GiftPages.module.css'

const PER_PAGE = 8

interface Props {
  items: GiftItem[]
  /** The id of a gift. The page with this gift is shown first. */
  first?: number
  draw: (gift: GiftItem) => ReactNode
}

/**
 * An id that is missing or not in the list gives page 0. Position 10 gives floor(10 / 8), so page
 * 1.
 */
function pageOf(items: GiftItem[], gift: number | undefined): number {
  const position = items.findIndex(({ id }) => id === gift)
  return Math.floor(Math.max(0, position) / PER_PAGE)
}

/** Gifts on pages of two rows, to swipe through. */
export function GiftPages({ items, first, draw }: Props) {
  const track = useRef<HTMLDivElement>(null)
  // Held from the first render, so that a later change of `first`, such as a tap on another gift,
  // does not move the track.
  const [start] = useState(() => pageOf(items, first))
  const [page, setPage] = useState(start)
  // 19 gifts make pages of 8, 8 and 3; an empty list makes none.
  const pages = Array.from({ length: Math.ceil(items.length / PER_PAGE) }, (_, index) =>
    items.slice(index * PER_PAGE, (index + 1) * PER_PAGE),
  )
  // Runs before the browser paints, so that the first page does not flash up before the wanted
  // one.
  useLayoutEffect(() => {
    track.current!.scrollLeft = start * track.current!.clientWidth
  }, [start])
  // Rounding switches the dot once the track is more than halfway to the next page.
  const scrolled = ({ currentTarget }: UIEvent<HTMLElement>) =>
    setPage(Math.round(currentTarget.scrollLeft / currentTarget.clientWidth))
  // Leaves `page` alone; the scroll events of the movement update it.
  const show = (index: number) => {
    const { clientWidth } = track.current!
    track.current!.scrollTo({ left: index * clientWidth, behavior: 'smooth' })
  }
  return (
    <>
      <div ref={track} className={styles.track} onScroll={scrolled}>
        {pages.map((gifts, index) => (
          <div key={index} className={styles.page}>
            {gifts.map(draw)}
          </div>
        ))}
      </div>
      {pages.length > 1 && (
        <div className={styles.dots}>
          {pages.map((_, index) => (
            <button
              key={index}
              type="button"
              className={cx(styles.dot, index === page && styles.current)}
              aria-label={`第${index + 1}页`}
              aria-current={index === page}
              onClick={() => show(index)}
            />
          ))}
        </div>
      )}
    </>
  )
}
