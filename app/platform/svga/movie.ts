import { fieldsOf, numbersOf } from './protobuf'

/** A picture that moves. */
interface Sprite {
  image: string
  /** One protobuf message for each frame. It is decoded only when the frame is drawn. */
  frames: Uint8Array[]
}

/** A decoded animation. */
export interface Movie {
  width: number
  height: number
  /** Frames per second. */
  fps: number
  frames: number
  images: Map<string, CanvasImageSource>
  /** From back to front. */
  sprites: Sprite[]
}

const text = new TextDecoder()

function readSprite(message: Uint8Array): Sprite {
  const sprite: Sprite = { image: '', frames: [] }
  for (const [field, value] of fieldsOf(message)) {
    if (field === 1) sprite.image = text.decode(value as Uint8Array)
    if (field === 2) sprite.frames.push(value as Uint8Array)
  }
  return sprite
}

async function readImage(message: Uint8Array): Promise<[name: string, image: ImageBitmap]> {
  const [[, name], [, file]] = [...fieldsOf(message)] as [number, Uint8Array<ArrayBuffer>][]
  return [text.decode(name), await createImageBitmap(new Blob([file]))]
}

/** Decodes an SVGA file of moving pictures. Fails if the file is broken. */
export async function readMovie(file: Blob): Promise<Movie> {
  const inflated = file.stream().pipeThrough(new DecompressionStream('deflate'))
  const message = new Uint8Array(await new Response(inflated).arrayBuffer())
  let size = [0, 0, 0, 0]
  const images: Promise<[string, ImageBitmap]>[] = []
  const sprites: Sprite[] = []
  for (const [field, value] of fieldsOf(message)) {
    if (field === 2) size = numbersOf(value as Uint8Array, 4)
    if (field === 3) images.push(readImage(value as Uint8Array))
    if (field === 4) sprites.push(readSprite(value as Uint8Array))
  }
  const [width, height, fps, frames] = size as [number, number, number, number]
  if (!(width > 0 && height > 0 && fps > 0 && frames > 0)) throw new Error('not an animation')
  return { width, height, fps, frames, images: new Map(await Promise.all(images)), sprites }
}
