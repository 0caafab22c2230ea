import { useEffect } from 'react'
import { Accost } from '@/services/chat/accost'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './AccostHost.module.css'

/** As long as the picture moves. */
const DURATION = 1600

/** Plays once. The same address would show the picture as it stood at its end. */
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
