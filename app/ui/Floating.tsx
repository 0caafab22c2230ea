import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { layers } from '@/navigation/layers'
import { cx } from './cx'
import { dragging, type Way } from './dragging'
import styles from './Floating.module.css'
import { observer } from './observer'
import { rem } from './rem'

interface Props {
  /** The space that the window leaves free at the top and at the bottom, in px on a 375 px wide screen. */
  top: number
  bottom: number
  /** The window also stays above the controls at the bottom of the page (see `useFoot`). */
  aboveFoot?: boolean
  /** While a sheet is open, the window stays above its usual height: the buttons of pickers are at their top. */
  aboveSheets?: boolean
  /** The gap between the window and the edge, in px on a 375 px wide screen. */
  right?: number
  /** The height at which the window is at first, from 0 (top) to 1 (bottom). */
  place?: number
  /** The window is at the left edge instead of the right one. */
  atLeft?: boolean
  /** After a drag, the window moves to the nearer edge. Otherwise, it always returns to its own edge. */
  bothSides?: boolean
  /** Hides the window, which keeps its position. */
  isHidden?: boolean
  children: ReactNode
}

/** The gap between the window and the controls of the page, in px of the screen. */
const GAP = 4
/** The height of a sheet in which the user picks a value, in px on a 375 px wide screen. */
const SHEET = 300
const EASE = 'cubic-bezier(0.22, 0.8, 0.26, 1)'
/** A released window moves to the edge that would be nearer if it moved on for this many milliseconds. */
const THROW = 150

const within = (value: number, from: number, to: number) => Math.min(Math.max(value, from), to)

/** A small window that can be dragged about and comes to rest at the edge. It never leaves its surroundings. */
export const Floating = observer(function Floating({
  top,
  bottom,
  aboveFoot,
  aboveSheets,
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
    // The position as shares of the free width and height: the window stays inside when the size of the screen changes.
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
  const floor = aboveSheets && layers.top?.options.look === 'sheet' ? SHEET : bottom
  const sides = { left: bothSides ? rem(right) : 0, right: rem(right) }
  return (
    <div
      className={styles.track}
      style={{ top: rem(top), bottom: `max(${rem(floor)}, ${foot}px)`, ...sides }}
    >
      <div ref={box} className={cx(styles.window, isHidden && styles.hidden)} inert={isHidden}>
        {children}
      </div>
    </div>
  )
})
