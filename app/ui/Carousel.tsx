import { type ReactNode, type UIEvent, useLayoutEffect, useRef, useState } from 'react'
import { cx } from './cx'
import styles from './Carousel.module.css'
import { Icon } from './Icon'

/** The distance from one slide to the next, in px. */
const step = ({ scrollWidth, childElementCount }: HTMLElement) => scrollWidth / childElementCount

const moveTo = (track: HTMLElement, place: number, behavior?: ScrollBehavior) =>
  track.scrollTo({ left: place * step(track), behavior })

interface Props {
  slides: ReactNode[]
  /** Milliseconds until the next slide comes by itself. If left out, only the user changes slides. */
  pause?: number
  /** Adds a button on either side. After a tap on one, slides no longer change by themselves. */
  arrows?: boolean
}

/** Slides that the user swipes one by one. After the last slide comes the first again. */
export function Carousel({ slides, pause, arrows }: Props) {
  const count = slides.length
  const track = useRef<HTMLDivElement>(null)
  const [index, setIndex] = useState(0)
  const [isTurned, setTurned] = useState(false)

  // A copy of the last slide is added before the first, and a copy of the first after the last. When the user has
  // swiped to a copy, the track jumps to the slide itself.
  useLayoutEffect(() => {
    if (track.current) moveTo(track.current, 1)
  }, [])
  const scrolled = ({ currentTarget }: UIEvent<HTMLElement>) => {
    const place = currentTarget.scrollLeft / step(currentTarget)
    if (place < 0.01) moveTo(currentTarget, count)
    else if (place > count + 0.99) moveTo(currentTarget, 1)
    setIndex((Math.round(place) - 1 + count) % count)
  }

  // A layout effect, since other effects are cleaned up after the component has gone: the timer would find no track.
  useLayoutEffect(() => {
    if (!pause || isTurned || count === 1) return
    const timer = setTimeout(() => moveTo(track.current!, index + 2, 'smooth'), pause)
    return () => clearTimeout(timer)
  }, [index, count, pause, isTurned])

  const turn = (steps: number) => {
    setTurned(true)
    moveTo(track.current!, index + 1 + steps, 'smooth')
  }

  if (count === 1) return <>{slides}</>
  return (
    <>
      <div ref={track} className={styles.track} tabIndex={0} onScroll={scrolled}>
        {[slides[count - 1], ...slides, slides[0]].map((slide, place) => (
          <div key={place} className={styles.slide} inert={place !== index + 1}>
            {slide}
          </div>
        ))}
      </div>
      {arrows && (
        <>
          <button type="button" className={styles.arrow} aria-label="上一张" onClick={() => turn(-1)}>
            <Icon name="back" size={16} />
          </button>
          <button
            type="button"
            className={cx(styles.arrow, styles.next)}
            aria-label="下一张"
            onClick={() => turn(1)}
          >
            <Icon name="arrow_right" size={16} />
          </button>
        </>
      )}
      <div className={styles.dots}>
        {slides.map((_, place) => (
          <button
            key={place}
            type="button"
            className={cx(styles.dot, place === index && styles.current)}
            aria-label={`第${place + 1}张`}
            aria-current={place === index}
            onClick={() => moveTo(track.current!, place + 1, 'smooth')}
          />
        ))}
      </div>
    </>
  )
}
