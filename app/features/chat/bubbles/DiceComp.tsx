/*
 * Shows the faceless dice picture first, and after two seconds swaps it for the picture of the
 * rolled face.
 */
import { useEffect, useState } from 'react'
import { picture } from '@/ui/picture'
import styles from './DiceComp.module.css'

const ROLLING = 2000

/** A die that rolls before it shows its face. */
export function DiceComp({ face }: { face: number }) {
  const [isRolling, setRolling] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setRolling(false), ROLLING)
    // Clears the timer if the die unmounts in the middle of its roll.
    return () => clearTimeout(timer)
  }, [])
  return (
    <span className={styles.dice}>
      <img src={picture(isRolling ? 'dice/dice' : `dice/dice${face}`)} alt="" />
    </span>
  )
}
