import type { Parser } from 'svga'
import { isPageVisible, onLifecycle } from './lifecycle'

/** A decoded animation. */
export type Movie = Awaited<ReturnType<Parser['load']>>

/** Decodes an animation. Fails where the file is broken. */
export async function readMovie(file: Blob): Promise<Movie> {
  const { Parser } = await import('svga')
  // Each decodes one file at a time.
  const parser = new Parser()
  const address = URL.createObjectURL(file)
  try {
    return await parser.load(address)
  } finally {
    URL.revokeObjectURL(address)
    parser.destroy()
  }
}

interface PlayOptions {
  /** It begins anew each time that it has ended. */
  loops?: boolean
  /** The first picture is drawn. */
  onStart?: () => void
  /** It has ended by itself, and its last picture is gone. */
  onEnd?: () => void
}

/** Plays an animation on a canvas, which gets its size. A hidden page holds it up. Returns how to stop it. */
export async function playMovie(
  canvas: HTMLCanvasElement,
  movie: Movie,
  { loops = false, onStart, onEnd }: PlayOptions,
): Promise<() => void> {
  const { Player } = await import('svga')
  const player = new Player(canvas)
  await player.mount(movie)
  // The player's own way to resume begins anew.
  const play = () => {
    const startFrame = loops || player.currentFrame >= movie.frames ? 0 : player.currentFrame
    player.setConfig({ loop: loops ? 0 : 1, startFrame })
    player.start()
  }
  const stopListening = onLifecycle((state) => (state === 'resumed' ? play() : player.pause()))
  const stop = () => {
    stopListening()
    player.stop()
  }
  player.onProcess = () => {
    onStart?.()
    player.onProcess = undefined
  }
  player.onEnd = () => {
    stop()
    onEnd?.()
  }
  if (isPageVisible()) play()
  return stop
}
