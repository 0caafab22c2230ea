import { useEffect, useRef } from 'react'
import { readMovie } from '@/platform/svga/movie'
import { playMovie } from '@/platform/svga/player'
import { GiftEffects } from '@/services/gifts/giftEffects'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './GiftBannerItem.module.css'

/** The stars that shine along the banner. */
function Stars() {
  const canvas = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    let isGone = false
    let stop = () => {}
    void (async () => {
      const file = await (await fetch('/res/image/friend/on_tv.svga')).blob()
      const movie = await readMovie(file)
      if (!isGone) stop = playMovie(canvas.current!, movie, { loops: true })
      // If the stars cannot be loaded, the banner is shown without them.
    })().catch(() => {})
    return () => {
      isGone = true
      stop()
    }
  }, [])
  return <canvas ref={canvas} className={styles.stars} />
}

/** Announces a received gift while the chat with its sender is not open. */
export const GiftBannerItem = observer(function GiftBannerItem() {
  const { current, done } = GiftEffects.banners
  if (!current) return null
  const { senderName, name, url, num } = current
  return (
    <div key={current.id} className={styles.banner} role="alert" onAnimationEnd={done}>
      <img className={styles.ground} src={picture('common/giftfloat')} alt="" />
      <p className={styles.line}>
        <em>{senderName}</em> 送给 <em>你</em>
        <span>{name}</span>
        <KivImg className={styles.gift} url={url} hideLoading />
        <em>x{num}</em>
      </p>
      <Stars />
    </div>
  )
})
