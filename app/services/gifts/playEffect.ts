import { type Movie, readMovie } from '@/platform/svga/movie'
import { playMovie } from '@/platform/svga/player'
import { COSManager } from '../media/cosManager'
import type { GiftEff } from './giftEffects'

/** What has not begun by then never does. */
const LATEST_START = 5000
/** The picture in the animations that stands in for the gift. */
const GIFT_PICTURE = 'gift'

/** How many animations stay decoded: all gifts share a few. */
const HELD = 8
const held = new Map<string, Promise<Movie>>()

/** The file of an animation, from the browser's cache if it is there. It comes from our own storage or not at all. */
async function getGiftAniByUrl(address: string): Promise<Blob> {
  if (!COSManager.isStored(address)) throw new Error('not a stored animation')
  const reply = await fetch(COSManager.cosAuth(address))
  if (!reply.ok) throw new Error(`animation: HTTP ${reply.status}`)
  return reply.blob()
}

function movieAt(address: string): Promise<Movie> {
  const movie = held.get(address) ?? getGiftAniByUrl(address).then(readMovie)
  held.delete(address)
  held.set(address, movie)
  if (held.size > HELD) held.delete(held.keys().next().value!)
  movie.catch(() => held.delete(address))
  return movie
}

async function pictureAt(address: string): Promise<HTMLImageElement | null> {
  const image = new Image()
  image.src = COSManager.cosAuth(address)
  return image.decode().then(
    () => image,
    () => null,
  )
}

/** The same animation with the picture of this gift, which appears as soon as it is there. */
function withGift(movie: Movie, picture: Promise<CanvasImageSource | null>): Movie {
  const images = new Map(movie.images)
  const standIn = images.get(GIFT_PICTURE)
  images.delete(GIFT_PICTURE)
  void picture.then((gift) => (gift ?? standIn) && images.set(GIFT_PICTURE, (gift ?? standIn)!))
  return { ...movie, images }
}

/** Plays the animation of a gift once. `onDone` runs also where there is nothing to play. Returns how to stop it. */
export function playEffect(canvas: HTMLCanvasElement, { ani, url }: GiftEff, onDone: () => void): () => void {
  let isOver = false
  let stop = () => {}
  const end = () => {
    isOver = true
    clearTimeout(late)
    stop()
  }
  const done = () => {
    if (isOver) return
    end()
    onDone()
  }
  const late = setTimeout(done, LATEST_START)
  const picture = pictureAt(url)
  movieAt(ani).then(
    (movie) => {
      if (isOver) return
      clearTimeout(late)
      stop = playMovie(canvas, withGift(movie, picture), { onEnd: done })
    },
    (error: unknown) => {
      console.info('【Kivora】<Gift>:', String(error))
      done()
    },
  )
  return end
}
