import { type ReactNode, type RefObject, type UIEvent, useEffect, useRef, useState } from 'react'
import { cx } from './cx'
import { pullable } from './pullable'
import styles from './PullToRefresh.module.css'
import { Spinner } from './Spinner'

interface Props {
  /** If left out, the content cannot be pulled. */
  onRefresh?: () => Promise<unknown>
  className?: string
  /** Receives the scrolling element. */
  scroller?: RefObject<HTMLDivElement | null>
  onScroll?: (event: UIEvent<HTMLElement>) => void
  children: ReactNode
}

/** A scroll container that is refreshed by pulling it down beyond its start, with a finger or the wheel. */
export function PullToRefresh({ onRefresh, className, scroller: given, onScroll, children }: Props) {
  const own = useRef<HTMLDivElement>(null)
  const scroller = given ?? own
  const latest = useRef(onRefresh)
  useEffect(() => {
    latest.current = onRefresh
  })
  const [pulled, setPulled] = useState(false)
  const canRefresh = onRefresh !== undefined
  useEffect(() => {
    if (canRefresh)
      return pullable(scroller.current!, { onPull: setPulled, onRefresh: () => latest.current!() })
  }, [canRefresh, scroller])
  return (
    <div ref={scroller} className={cx(styles.scroller, className)} onScroll={onScroll}>
      <div className={styles.content}>
        {pulled && (
          <div className={styles.sign} role="status" aria-label="刷新中">
            <Spinner />
          </div>
        )}
        {children}
      </div>
    </div>
  )
}
