import type { GiftItem } from '@contract/records/gifts'
import { type ReactNode, type UIEvent, useRef, useState } from 'react'
import { cx } from '@/ui/cx'
import styles from './GiftPages.module.css'

const PER_PAGE = 8

interface Props {
  items: GiftItem[]
  draw: (gift: GiftItem) => ReactNode
}

/** Gifts by pages of two rows, which a finger moves. */
export function GiftPages({ items, draw }: Props) {
  const track = useRef<HTMLDivElement>(null)
  const [page, setPage] = useState(0)
  const pages = Array.from({ length: Math.ceil(items.length / PER_PAGE) }, (_, index) =>
    items.slice(index * PER_PAGE, (index + 1) * PER_PAGE),
  )
  const scrolled = ({ currentTarget }: UIEvent<HTMLElement>) =>
    setPage(Math.round(currentTarget.scrollLeft / currentTarget.clientWidth))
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
