import type { BannerItem } from '@contract/records/config'
import { useEffect, useState } from 'react'
import styles from './BannerStrip.module.css'
import { cx } from './cx'
import { KivImg } from './KivImg'

/** Milliseconds until the next picture is in the middle. */
const PAUSE = 3000
/** Fewer pictures are repeated: otherwise, the user would see one jump from one end of the row to the other. */
const FEWEST = 5

/** A row of pictures that moves on by itself. Three of them can be seen: a large one between two small ones. */
export function BannerStrip({ banners, large }: { banners: BannerItem[]; large?: boolean }) {
  const ring = Array.from({ length: Math.ceil(FEWEST / banners.length) }, () => banners).flat()
  const count = ring.length
  const [middle, setMiddle] = useState(1)
  useEffect(() => {
    const timer = setInterval(() => setMiddle((index) => index + 1), PAUSE)
    return () => clearInterval(timer)
  }, [])
  const placeOf = (index: number) => {
    const steps = (((index - middle) % count) + count) % count
    return steps > count / 2 ? steps - count : steps
  }
  return (
    <span className={cx(styles.strip, large && styles.large)}>
      {ring.map(({ pic }, index) => {
        const place = placeOf(index)
        const isShown = Math.abs(place) <= 1
        return (
          <span
            key={index}
            className={styles.picture}
            style={{
              translate: `${place * 100}%`,
              scale: place === 0 ? '1' : large ? '0.72' : '0.5',
              opacity: isShown ? 1 : 0,
            }}
          >
            <KivImg url={pic} radius={15} hideLoading />
          </span>
        )
      })}
    </span>
  )
}
