import { type ReactNode, useEffect, useRef, useState } from 'react'
import { cx } from './cx'
import { pullable } from './pullable'
import styles from './PullToRefresh.module.css'
import { Spinner } from './Spinner'

interface Props {
  onRefresh: () => Promise<unknown>
  className?: string
  children: ReactNode
}

/** A scroll container that is refreshed by pulling it down beyond its start, with a finger or the wheel. */
export function PullToRefresh({ onRefresh, className, children }: Props) {
  const scroller = useRef<HTMLDivElement>(null)
  const latest = useRef(onRefresh)
  useEffect(() => {
    latest.current = onRefresh
  })
  const [pulled, setPulled] = useState(false)
  useEffect(() => pullable(scroller.current!, { onPull: setPulled, onRefresh: () => latest.current() }), [])
  return (
    <div ref={scroller} className={cx(styles.scroller, className)}>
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
