const QUALITY = 0.8
const WIDTH = 1920
const HEIGHT = 1080

/** How far a picture may shrink without getting smaller than the screen that it fills. */
function scaledSize(width: number, height: number): [width: number, height: number] {
  const scale = Math.max(1, Math.min(width / WIDTH, height / HEIGHT))
  return [Math.round(width / scale), Math.round(height / scale)]
}

/** Draws a picture, or what a video shows, as a JPEG. */
export function drawJpeg(
  source: CanvasImageSource,
  width: number,
  height: number,
  { isMirrored = false, quality = QUALITY } = {},
): Promise<Blob> {
  const canvas = document.createElement('canvas')
  ;[canvas.width, canvas.height] = scaledSize(width, height)
  const context = canvas.getContext('2d')!
  // What is transparent would turn black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  if (isMirrored) context.setTransform(-1, 0, 0, 1, canvas.width, 0)
  context.drawImage(source, 0, 0, canvas.width, canvas.height)
  return new Promise((resolve, reject) =>
    canvas.toBlob(
      (jpeg) => (jpeg ? resolve(jpeg) : reject(new Error('picture not encoded'))),
      'image/jpeg',
      quality,
    ),
  )
}

/** The picture anew, without where and when it was taken. Fails when the browser cannot read it. */
export async function toJpeg(picture: Blob): Promise<Blob> {
  const bitmap = await createImageBitmap(picture)
  const jpeg = await drawJpeg(bitmap, bitmap.width, bitmap.height)
  bitmap.close()
  return jpeg
}

interface Area {
  x: number
  y: number
  width: number
  height: number
}

/** A piece of a picture. Fails when the browser cannot read it. */
export async function cropJpeg(picture: Blob, { x, y, width, height }: Area): Promise<Blob> {
  // In two steps: the piece is measured in the picture as it is shown, after it has been turned upright.
  const whole = await createImageBitmap(picture)
  const piece = await createImageBitmap(whole, x, y, width, height)
  const jpeg = await drawJpeg(piece, width, height)
  for (const bitmap of [whole, piece]) bitmap.close()
  return jpeg
}

/** A picture that can be drawn on a canvas and read from it again. */
export async function loadPicture(address: string): Promise<HTMLImageElement> {
  const image = new Image()
  image.crossOrigin = 'anonymous'
  image.src = address
  await image.decode()
  return image
}
