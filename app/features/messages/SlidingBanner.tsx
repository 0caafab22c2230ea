import { type MouseEvent, type ReactNode, useEffect, useRef } from 'react'
import { Navigator } from '@/navigation/navigator'
import { cx } from '@/ui/cx'
import { dragging } from '@/ui/dragging'
import { observer } from '@/ui/observer'
import styles from './SlidingBanner.module.css'

const SLIDE = 250
/** The banner leaves if it is pushed up by more than `FAR` px, or faster than `FAST` px a millisecond. */
const FAR = 24
const FAST = 0.3

interface Props {
  /** How long the banner stays between sliding in and out, in milliseconds. */
  stay: number
  /** The banner has left the screen. */
  onGone: () => void
  icon: ReactNode
  title: string
  /** Shown after the title. */
  badge?: ReactNode
  text: string
  action: string
  /** The action was tapped. The banner leaves at the same time. */
  onOpen: () => void
  /** Whether a tap anywhere on the banner does the same as a tap on the action. */
  isButton?: boolean
}

/** A banner that slides down from the top edge, stays a moment and slides back up. The user can also push it away. */
export const SlidingBanner = observer(function SlidingBanner(props: Props) {
  const { stay, onGone, icon, title, badge, text, action, onOpen, isButton } = props
  const box = useRef<HTMLDivElement>(null)
  const leave = useRef(() => {})
  useEffect(() => {
    const element = box.current!
    let timer = 0
    let isLeaving = false
    const wait = (time: number) => {
      clearTimeout(timer)
      timer = window.setTimeout(leave.current, time)
    }
    const put = (translate: string, duration: number) => {
      element.style.transition = `translate ${duration}ms, top ${SLIDE}ms`
      element.style.translate = translate
    }
    leave.current = () => {
      if (isLeaving) return
      isLeaving = true
      clearTimeout(timer)
      put('0 -180%', SLIDE)
      timer = window.setTimeout(onGone, SLIDE)
    }
    wait(SLIDE + stay)
    const stopDragging = dragging(element, {
      begins: ({ x, y }) => Math.abs(y) > Math.abs(x) && !isLeaving,
      move({ y }) {
        clearTimeout(timer)
        put(`0 ${y < 0 ? y : y / 5}px`, 0)
      },
      end({ y }, speed) {
        if (y < -FAR || speed.y < -FAST) return leave.current()
        put('0', SLIDE)
        wait(stay)
      },
    })
    return () => {
      clearTimeout(timer)
      stopDragging()
    }
  }, [stay, onGone])
  const open = (event: MouseEvent) => {
    event.stopPropagation()
    leave.current()
    onOpen()
  }
  return (
    <div
      ref={box}
      className={cx(styles.banner, !Navigator.isOnRoot && styles.belowBar)}
      role="alert"
      onClick={isButton ? open : undefined}
    >
      {icon}
      <div className={styles.text}>
        <b>
          <span>{title}</span>
          {badge}
        </b>
        <p>{text}</p>
      </div>
      <button type="button" className={styles.action} onClick={open}>
        {action}
      </button>
    </div>
  )
})
