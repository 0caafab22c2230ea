import { useEffect, useRef } from 'react'
import { cx } from './cx'
import styles from './PassingLine.module.css'

interface Props {
  text: string
  className?: string
}

/** Px of the screen a second. */
const SPEED = 30

/** One line that passes by without end. Its length is measured once: another text needs another `key`. */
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
