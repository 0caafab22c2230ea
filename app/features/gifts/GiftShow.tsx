/*
 * Mounts a canvas for one gift effect and lets `playEffect` draw on it, with the count beside it
 * when more than one piece was given.
 */
import { useLayoutEffect, useRef } from 'react'
import { type GiftEff, GiftEffects } from '@/services/gifts/giftEffects'
import { playEffect } from '@/services/gifts/playEffect'
import styles from './GiftShow.module.css'

/** The animation of one gift, over every screen. It lets taps through. */
export function GiftShow({ gift }: { gift: GiftEff }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  // The return value of `playEffect` serves as the cleanup, run on unmount or before another gift
  // plays.
  useLayoutEffect(() => playEffect(canvas.current!, gift, GiftEffects.effects.done), [gift])
  return (
    <div className={styles.effect} role="img" aria-label={`${gift.name}x${gift.num}`}>
      <canvas ref={canvas} />
      {gift.num > 1 && (
        <p className={styles.count}>
          x<b>{gift.num}</b>
        </p>
      )}
    </div>
  )
}
