import { isPageVisible, onLifecycle } from '../lifecycle'
import type { Movie } from './movie'
import { fieldsOf, numbersOf } from './protobuf'

interface PlayOptions {
  /** Whether the animation is repeated until it is stopped. */
  loops?: boolean
  /** The animation has ended by itself. */
  onEnd?: () => void
}

type Paper = CanvasRenderingContext2D

/** Draws a picture with the opacity, size and matrix of one frame. */
function drawSprite(paper: Paper, image: CanvasImageSource, frame: Uint8Array): void {
  let alpha = 0
  let [width, height] = [0, 0]
  let matrix = [1, 0, 0, 1, 0, 0]
  for (const [field, value] of fieldsOf(frame)) {
    if (field === 1) alpha = value as number
    if (field === 2)
      [, , width, height] = numbersOf(value as Uint8Array, 4) as [number, number, number, number]
    if (field === 3) matrix = numbersOf(value as Uint8Array, 6)
  }
  if (alpha === 0) return
  paper.save()
  paper.globalAlpha = alpha
  paper.transform(...(matrix as [number, number, number, number, number, number]))
  paper.drawImage(image, 0, 0, width, height)
  paper.restore()
}

function drawFrame(paper: Paper, { images, sprites }: Movie, index: number): void {
  for (const { image, frames } of sprites) {
    const picture = images.get(image)
    const frame = frames[index]
    if (picture && frame?.length) drawSprite(paper, picture, frame)
  }
}

/** Plays an animation on a canvas, with a pause while the page is hidden. Returns a function that stops it. */
export function playMovie(
  canvas: HTMLCanvasElement,
  movie: Movie,
  { loops, onEnd }: PlayOptions = {},
): () => void {
  const { width, height, fps, frames } = movie
  const { clientWidth, clientHeight } = canvas
  const scale = Math.min(1, devicePixelRatio * Math.max(clientWidth / width, clientHeight / height))
  canvas.width = Math.round(width * scale)
  canvas.height = Math.round(height * scale)
  const paper = canvas.getContext('2d')!

  let [request, start, elapsed, drawn] = [0, 0, 0, -1]
  const clear = () => {
    paper.resetTransform()
    paper.clearRect(0, 0, canvas.width, canvas.height)
  }
  const tick = () => {
    elapsed = performance.now() - start
    const frame = Math.floor((elapsed / 1000) * fps)
    if (frame >= frames && !loops) {
      stop()
      return onEnd?.()
    }
    request = requestAnimationFrame(tick)
    if (frame === drawn) return
    drawn = frame
    clear()
    paper.scale(scale, scale)
    drawFrame(paper, movie, frame % frames)
  }
  const run = () => {
    start = performance.now() - elapsed
    tick()
  }
  const stopListening = onLifecycle((state) => {
    cancelAnimationFrame(request)
    if (state === 'resumed') run()
  })
  const stop = () => {
    stopListening()
    cancelAnimationFrame(request)
    clear()
  }
  if (isPageVisible()) run()
  return stop
}
