import { useEffect, useRef } from 'react'
import { picture } from './picture'
import styles from './Announcement.module.css'

/** Px of the screen a second. */
const SPEED = 77
const HEAD_START = 1000

/** A line that passes by once; then it is the turn of the next, which needs another `key`. */
export function Announcement({ text, onPassed }: { text: string; onPassed: () => void }) {
  const line = useRef<HTMLSpanElement>(null)
  useEffect(() => {
    const element = line.current!
    const [width, own] = [element.parentElement!.clientWidth, element.offsetWidth]
    const passing = element.animate(
      [{ transform: `translateX(${width}px)` }, { transform: `translateX(${-own}px)` }],
      { duration: ((width + own) / SPEED) * 1000, delay: HEAD_START, fill: 'both' },
    )
    passing.onfinish = onPassed
    return () => passing.cancel()
  }, [onPassed])
  return (
    <p className={styles.strip}>
      <img src={picture('blindBox/laba')} alt="" />
      <span className={styles.window}>
        <span ref={line}>{text}</span>
      </span>
    </p>
  )
}
