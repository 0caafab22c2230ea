import { type ReactNode, useEffect, useRef, useState } from 'react'
import { cx } from '@/ui/cx'
import { dragging } from '@/ui/dragging'
import { useRunning } from '@/ui/useRunning'
import styles from './SwipeRow.module.css'

/** From this speed on (px a millisecond), only the direction of a flick decides whether the row opens or closes. */
const FLICK = 0.3
/** Milliseconds that the row takes to close. */
const CLOSING = 260

interface Props {
  isOpen: boolean
  onOpen: (isOpen: boolean) => void
  isPinned: boolean
  onPin: () => void
  onDelete: () => void
  children: ReactNode
}

/** A row that can be pushed aside, which reveals buttons to pin and delete it. */
export function SwipeRow({ isOpen, onOpen, isPinned, onPin, onDelete, children }: Props) {
  const slider = useRef<HTMLDivElement>(null)
  const actions = useRef<HTMLDivElement>(null)
  /** The buttons are drawn only after the first touch, since most rows are never pushed aside. */
  const [isTouched, setTouched] = useState(false)
  const [isConfirming, setConfirming] = useState(false)
  const latest = useRef({ isOpen, onOpen })
  useEffect(() => {
    latest.current = { isOpen, onOpen }
  })

  useEffect(() => {
    const element = slider.current!
    const width = () => actions.current!.offsetWidth
    /** Where the row is after the finger has moved by `way` px. Past its open position, it moves a quarter as far. */
    const placeOf = (way: number) => {
      const place = Math.min(0, way - (latest.current.isOpen ? width() : 0))
      const beyond = Math.min(0, place + width())
      return place - beyond * 0.75
    }
    return dragging(element, {
      begins: ({ x, y }) => Math.abs(x) > Math.abs(y) && (latest.current.isOpen || x < 0),
      move({ x }) {
        element.style.transition = 'none'
        element.style.translate = `${placeOf(x)}px`
      },
      end({ x }, speed) {
        element.style.transition = ''
        element.style.translate = ''
        if (!latest.current.isOpen) setConfirming(false)
        const isFlicked = Math.abs(speed.x) > FLICK
        latest.current.onOpen(isFlicked ? speed.x < 0 : placeOf(x) < -width() / 2)
      },
    })
  }, [])

  const pin = () => {
    onOpen(false)
    setTimeout(onPin, CLOSING)
  }
  const [remove] = useRunning(() => {
    if (isConfirming) {
      onOpen(false)
      onDelete()
    } else setConfirming(true)
    return true
  })
  return (
    <div className={cx(styles.row, isPinned && styles.pinned)} onPointerDown={() => setTouched(true)}>
      <div ref={slider} className={cx(styles.slider, isOpen && styles.open)} data-row-open={isOpen}>
        {children}
        {isTouched && (
          <div ref={actions} className={styles.actions} data-row-actions inert={!isOpen}>
            <button type="button" className={styles.pin} onClick={pin}>
              {isPinned ? '取消置顶' : '置顶'}
            </button>
            <button
              type="button"
              className={cx(styles.delete, isConfirming && styles.confirming)}
              onClick={() => remove()}
            >
              {isConfirming ? '确认删除' : '删除'}
            </button>
          </div>
        )}
      </div>
    </div>
  )
}
