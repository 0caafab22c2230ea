import { type Movie, readMovie } from '@/platform/svga/movie'
import { playMovie } from '@/platform/svga/player'
import { COSManager } from '../media/cosManager'
import type { GiftEff } from './giftEffects'

/** Milliseconds after which an animation that has not begun is skipped. */
const LATEST_START = 5000
/** Name of the placeholder in the animations that is replaced by the picture of the gift. */
const GIFT_PICTURE = 'gift'

/** How many animations are kept in memory. There are only a few, which the gifts share. */
const HELD = 8
const held = new Map<string, Promise<Movie>>()

/** Fetches the file of an animation. Fails if the address is outside the app's own storage. */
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

/** Puts the gift's picture into the animation once the picture is loaded, or the placeholder if that fails. */
function withGift(movie: Movie, picture: Promise<CanvasImageSource | null>): Movie {
  const images = new Map(movie.images)
  const standIn = images.get(GIFT_PICTURE)
  images.delete(GIFT_PICTURE)
  void picture.then((gift) => (gift ?? standIn) && images.set(GIFT_PICTURE, (gift ?? standIn)!))
  return { ...movie, images }
}

/**
 * Plays the animation of a gift once, then runs `onDone`, also if the animation could not be played. Returns a function
 * that stops the animation; `onDone` then does not run.
 */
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
