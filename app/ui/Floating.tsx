import { type ReactNode, useEffect, useRef } from 'react'
import { cx } from './cx'
import { dragging, type Way } from './dragging'
import styles from './Floating.module.css'
import { rem } from './rem'

interface Props {
  /** What stays free above and below, in px of the canvas. At first it rests at the lower end. */
  top: number
  bottom: number
  /** Between it and the right edge. */
  right?: number
  /** While hidden it keeps its place. */
  isHidden?: boolean
  children: ReactNode
}

const EASE = 'cubic-bezier(0.22, 0.8, 0.26, 1)'

const within = (value: number, from: number, to: number) => Math.min(Math.max(value, from), to)

/** A small window that can be dragged about and comes to rest at the right edge. It never leaves its surroundings. */
export function Floating({ top, bottom, right = 0, isHidden, children }: Props) {
  const box = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const element = box.current!
    const track = element.parentElement!
    // As a share of the free height: so it stays within when the screen changes.
    let place = 1
    const room = () => track.clientHeight - element.offsetHeight
    const put = ({ x, y }: Way) => {
      element.style.top = `${place * 100}%`
      element.style.translate = `${x}px calc(${y}px - ${place * 100}%)`
    }
    const kept = ({ x, y }: Way) => ({
      x: within(x, element.offsetWidth - track.clientWidth, 0),
      y: within(y, -place * room(), (1 - place) * room()),
    })
    put({ x: 0, y: 0 })
    return dragging(element, {
      begins: () => true,
      move: (way) => put(kept(way)),
      end(way) {
        const { x, y } = kept(way)
        place += y / (room() || 1)
        put({ x: 0, y: 0 })
        element.animate({ marginRight: [`${-x}px`, '0'] }, { duration: 280, easing: EASE })
      },
    })
  }, [])
  return (
    <div className={styles.track} style={{ top: rem(top), right: rem(right), bottom: rem(bottom) }}>
      <div ref={box} className={cx(styles.window, isHidden && styles.hidden)} inert={isHidden}>
        {children}
      </div>
    </div>
  )
}
