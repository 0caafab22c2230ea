import { type Movie, readMovie } from '@/platform/svga/movie'
import { playMovie } from '@/platform/svga/player'
import { COSManager } from '../media/cosManager'
import type { GiftEff } from './giftEffects'

/** What has not begun by then never does. */
const LATEST_START = 5000
/** The picture in the animations that stands in for the gift. */
const GIFT_PICTURE = 'gift'

/** The file of an animation, from the browser's cache if it is there. It comes from our own storage or not at all. */
async function getGiftAniByUrl(address: string, signal: AbortSignal): Promise<Blob> {
  if (!COSManager.isStored(address)) throw new Error('not a stored animation')
  const reply = await fetch(COSManager.cosAuth(address), { signal })
  if (!reply.ok) throw new Error(`animation: HTTP ${reply.status}`)
  return reply.blob()
}

async function pictureOf(address: string): Promise<HTMLImageElement | null> {
  const image = new Image()
  image.src = COSManager.cosAuth(address)
  return image.decode().then(
    () => image,
    () => null,
  )
}

/** Six animations serve all gifts: each shows the one that was given. */
async function load({ ani, url }: GiftEff, signal: AbortSignal): Promise<Movie> {
  const [movie, picture] = await Promise.all([getGiftAniByUrl(ani, signal).then(readMovie), pictureOf(url)])
  if (picture) movie.images.set(GIFT_PICTURE, picture)
  return movie
}

/** Plays the animation of a gift once. `onDone` runs also where there is nothing to play. Returns how to stop it. */
export function playEffect(canvas: HTMLCanvasElement, gift: GiftEff, onDone: () => void): () => void {
  const ended = new AbortController()
  const { signal } = ended
  let stop = () => {}
  const end = () => {
    if (signal.aborted) return
    ended.abort()
    clearTimeout(late)
    stop()
  }
  const done = () => {
    if (signal.aborted) return
    end()
    onDone()
  }
  const late = setTimeout(done, LATEST_START)
  load(gift, signal).then(
    (movie) => {
      if (signal.aborted) return
      clearTimeout(late)
      stop = playMovie(canvas, movie, { onEnd: done })
    },
    (error: unknown) => {
      if (!signal.aborted) console.info('【Kivora】<Gift>:', String(error))
      done()
    },
  )
  return end
}
