import { reaction } from 'mobx'
import { useEffect } from 'react'
import { layers } from '@/navigation/layers'
import { observer } from '../observer'
import styles from './Shield.module.css'

/** Prevents the click that follows a touch, even if the shield has gone by then. A text field keeps the focus. */
const swallow = (event: { preventDefault(): void }) => event.preventDefault()

/** Ignores taps that were made while something opened or closed, but which a busy phone reports only later. */
function ignoreLateTaps(): () => void {
  const last = { start: 0, end: 0 }
  const stopWatching = reaction(
    () => layers.isMoving,
    (isMoving) => (last[isMoving ? 'start' : 'end'] = performance.now()),
  )
  const check = (event: Event) => {
    if (event.timeStamp <= last.start || event.timeStamp >= last.end) return
    event.stopPropagation()
    event.preventDefault()
  }
  addEventListener('click', check, true)
  return () => {
    stopWatching()
    removeEventListener('click', check, true)
  }
}

/**
 * Covers the screen while a page or popup opens or closes: the second tap of a double tap must not hit what has just
 * appeared.
 */
export const Shield = observer(function Shield() {
  useEffect(ignoreLateTaps, [])
  if (!layers.isMoving) return null
  return <div className={styles.shield} onTouchStart={swallow} onMouseDown={swallow} />
})
