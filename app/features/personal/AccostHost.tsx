import { useEffect } from 'react'
import { Accost } from '@/services/chat/accost'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './AccostHost.module.css'

/** Length of the animation in the picture, in milliseconds. */
const DURATION = 1600

/** Plays the animation once. Without a new `number` in the address, the browser only shows the end of the animation. */
function AccostSVGPainter({ number }: { number: number }) {
  useEffect(() => {
    const timer = setTimeout(Accost.celebrated, DURATION)
    return () => clearTimeout(timer)
  }, [])
  return <img className={styles.animation} src={`${picture('chat/accost')}?${number}`} alt="搭讪成功" />
}

/** The animation after a man's greeting. */
export default observer(function AccostHost() {
  const { celebration } = Accost
  return celebration === null ? null : <AccostSVGPainter key={celebration} number={celebration} />
})
