import { observer } from 'mobx-react-lite'
import { layers } from '@/navigation/layers'
import styles from './Shield.module.css'

/** The touch makes no click, not even when the finger is lifted after the movement, and a field keeps the focus. */
const swallow = (event: { preventDefault(): void }) => event.preventDefault()

/**
 * Lies over everything while a page or popup opens or closes: the second tap of a double tap must land neither on what
 * has just come nor on what has just been uncovered.
 */
export const Shield = observer(function Shield() {
  if (!layers.isMoving) return null
  return <div className={styles.shield} onTouchStart={swallow} onMouseDown={swallow} />
})
