import { useEffect, useRef } from 'react'
import { passBy } from './passBy'
import { picture } from './picture'
import styles from './Announcement.module.css'

/** Milliseconds until the line begins to move. */
const HEAD_START = 1000

/** A line of text that crosses the strip once, then calls `onPassed`. To show another text, change the `key`. */
export function Announcement({ text, onPassed }: { text: string; onPassed: () => void }) {
  const line = useRef<HTMLSpanElement>(null)
  useEffect(() => passBy(line.current!, HEAD_START, onPassed), [onPassed])
  return (
    <p className={styles.strip}>
      <img src={picture('blindBox/laba')} alt="" />
      <span className={styles.window}>
        <span ref={line}>{text}</span>
      </span>
    </p>
  )
}
