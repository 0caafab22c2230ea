import { type ReactNode, type UIEvent, useEffect, useLayoutEffect, useRef } from 'react'
import styles from './SwipedTabs.module.css'

interface Props {
  /** The tab that is shown. */
  index: number
  /** The user has swiped to another tab. */
  onIndex: (index: number) => void
  children: ReactNode[]
}

const moveTo = (track: HTMLElement, index: number, behavior?: ScrollBehavior) =>
  track.scrollTo({ left: index * track.clientWidth, behavior })

/** The contents of tabs side by side. Each is scrolled separately, and keeps its scroll position. */
export function SwipedTabs({ index, onIndex, children }: Props) {
  const track = useRef<HTMLDivElement>(null)
  const shown = useRef(index)

  useLayoutEffect(() => moveTo(track.current!, shown.current), [])
  useEffect(() => {
    if (index !== shown.current) moveTo(track.current!, index, 'smooth')
    shown.current = index
  }, [index])

  const scrolled = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent<HTMLElement>) => {
    const place = scrollLeft / clientWidth
    const isThere = Math.abs(place - Math.round(place)) < 0.01
    if (!isThere || Math.round(place) === shown.current) return
    shown.current = Math.round(place)
    onIndex(shown.current)
  }
  return (
    <div ref={track} className={styles.track} onScroll={scrolled}>
      {children.map((content, at) => (
        <section key={at} role="tabpanel" className={styles.tab} inert={at !== index}>
          {content}
        </section>
      ))}
    </div>
  )
}
