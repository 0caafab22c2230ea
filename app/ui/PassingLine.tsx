import { useEffect, useRef } from 'react'
import { cx } from './cx'
import styles from './PassingLine.module.css'

interface Props {
  text: string
  className?: string
}

/** In px of the screen per second. */
const SPEED = 30

/** A line of text that crosses the strip again and again. It is measured once: another text needs another `key`. */
export function PassingLine({ text, className }: Props) {
  const line = useRef<HTMLParagraphElement>(null)
  useEffect(() => {
    const element = line.current!
    const way = element.offsetWidth + element.parentElement!.clientWidth
    const passing = element.animate([{ transform: 'none' }, { transform: `translateX(${-way}px)` }], {
      duration: (way / SPEED) * 1000,
      delay: 1000,
      iterations: Infinity,
    })
    return () => passing.cancel()
  }, [])
  return (
    <div className={cx(styles.strip, className)}>
      <p ref={line}>
        {text}
        <span aria-hidden="true">{text}</span>
      </p>
    </div>
  )
}
