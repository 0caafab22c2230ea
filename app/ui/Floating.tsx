import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { layers } from '@/navigation/layers'
import { cx } from './cx'
import { dragging, type Way } from './dragging'
import styles from './Floating.module.css'
import { observer } from './observer'
import { rem } from './rem'

interface Props {
  /** What stays free above and below, in px of the canvas. */
  top: number
  bottom: number
  /** It also stays above the controls at the lower end of the page. */
  aboveFoot?: boolean
  /** Between it and the edge at which it rests. */
  right?: number
  /** Where it rests at first: from 0, at the upper end, to 1, at the lower one. */
  place?: number
  /** It rests at the left edge. */
  atLeft?: boolean
  /** It rests at the edge that is nearer, not always at the same one. */
  bothSides?: boolean
  /** While hidden it keeps its place. */
  isHidden?: boolean
  children: ReactNode
}

/** Between it and the controls of the page, in px. */
const GAP = 4
const EASE = 'cubic-bezier(0.22, 0.8, 0.26, 1)'
/** How far the speed of the finger carries it to the other edge, in ms. */
const THROW = 150

const within = (value: number, from: number, to: number) => Math.min(Math.max(value, from), to)

/** A small window that can be dragged about and comes to rest at the edge. It never leaves its surroundings. */
export const Floating = observer(function Floating({
  top,
  bottom,
  aboveFoot,
  right = 0,
  place = 1,
  atLeft,
  bothSides,
  isHidden,
  children,
}: Props) {
  const box = useRef<HTMLDivElement>(null)
  const first = useRef({ x: atLeft ? 0 : 1, y: place })
  useLayoutEffect(() => {
    const element = box.current!
    const track = element.parentElement!
    // As shares of the free width and height: so it stays within when the screen changes.
    const rest = { ...first.current }
    const room = () => ({
      x: Math.max(0, track.clientWidth - element.offsetWidth),
      y: Math.max(0, track.clientHeight - element.offsetHeight),
    })
    const put = ({ x, y }: Way) => {
      element.style.left = `${rest.x * 100}%`
      element.style.top = `${rest.y * 100}%`
      element.style.translate = `calc(${x}px - ${rest.x * 100}%) calc(${y}px - ${rest.y * 100}%)`
    }
    const kept = ({ x, y }: Way) => {
      const free = room()
      return {
        x: within(x, -rest.x * free.x, (1 - rest.x) * free.x),
        y: within(y, -rest.y * free.y, (1 - rest.y) * free.y),
      }
    }
    put({ x: 0, y: 0 })
    return dragging(element, {
      begins: () => true,
      move: (way) => put(kept(way)),
      end(way, speed) {
        const { x, y } = kept(way)
        const free = room()
        const left = rest.x * free.x + x
        rest.y += y / (free.y || 1)
        if (bothSides) rest.x = left + speed.x * THROW < free.x / 2 ? 0 : 1
        put({ x: 0, y: 0 })
        const slide = { transform: [`translateX(${left - rest.x * free.x}px)`, 'none'] }
        element.animate(slide, { duration: 280, easing: EASE })
      },
    })
  }, [bothSides])
  const foot = aboveFoot ? (layers.topPage?.foot ?? 0) + GAP : 0
  const sides = { left: bothSides ? rem(right) : 0, right: rem(right) }
  return (
    <div
      className={styles.track}
      style={{ top: rem(top), bottom: `max(${rem(bottom)}, ${foot}px)`, ...sides }}
    >
      <div ref={box} className={cx(styles.window, isHidden && styles.hidden)} inert={isHidden}>
        {children}
      </div>
    </div>
  )
})
