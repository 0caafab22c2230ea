import type { GiftItem } from '@contract/records/gifts'
import { useEffect, useRef, useState } from 'react'
import { cx } from '@/ui/cx'
import { dragging } from '@/ui/dragging'
import { KivImg } from '@/ui/KivImg'
import styles from './PrizeCarousel.module.css'

const STAY = 3000
/** Px that a finger has to move for the next prize. */
const FAR = 30

/** Prizes that move round by themselves, or when the user swipes. The prize in the middle is the largest. */
export function PrizeCarousel({ gifts }: { gifts: GiftItem[] }) {
  const box = useRef<HTMLDivElement>(null)
  const [index, setIndex] = useState(0)
  const count = gifts.length
  useEffect(() => {
    const timer = setTimeout(() => setIndex((index + 1) % count), STAY)
    return () => clearTimeout(timer)
  }, [index, count])
  useEffect(
    () =>
      dragging(box.current!, {
        begins: ({ x, y }) => Math.abs(x) > Math.abs(y),
        move: () => {},
        end({ x }) {
          if (Math.abs(x) > FAR) setIndex((index) => (index + (x < 0 ? 1 : count - 1)) % count)
        },
      }),
    [count],
  )
  return (
    <div ref={box} className={styles.carousel}>
      {gifts.map(({ id, name, icon }, place) => {
        // How many places this prize is from the middle, the shorter way round; negative to the left.
        const way = ((place - index + count + Math.floor(count / 2)) % count) - Math.floor(count / 2)
        return (
          <figure
            key={id}
            className={cx(styles.prize, Math.abs(way) > 1 && styles.away)}
            style={{ transform: `translateX(${way * 86}%) scale(${way === 0 ? 1 : 0.5})` }}
          >
            <KivImg url={icon} width={120} height={120} hideLoading />
            <figcaption>{name}</figcaption>
          </figure>
        )
      })}
      <div className={styles.dots}>
        {gifts.map(({ id }, place) => (
          <i key={id} className={cx(place === index && styles.current)} />
        ))}
      </div>
    </div>
  )
}
