const QUALITY = 0.8
const WIDTH = 1920
const HEIGHT = 1080

/** Scales a size down until it just covers `WIDTH` by `HEIGHT` px. Smaller sizes stay the same. */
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
  // Without this, transparent parts would turn black.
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

/** Converts a picture to a JPEG without metadata, such as where it was taken. Fails if the browser cannot read it. */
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

/** Cuts a piece out of a picture. Fails if the browser cannot read the picture. */
export async function cropJpeg(picture: Blob, { x, y, width, height }: Area): Promise<Blob> {
  // Two steps, since `Area` refers to the upright picture: the first step turns the picture upright.
  const whole = await createImageBitmap(picture)
  const piece = await createImageBitmap(whole, x, y, width, height)
  const jpeg = await drawJpeg(piece, width, height)
  for (const bitmap of [whole, piece]) bitmap.close()
  return jpeg
}

/** Loads a picture to be drawn on a canvas. The app can read that canvas even if the picture is from another server. */
export async function loadPicture(address: string): Promise<HTMLImageElement> {
  const image = new Image()
  image.crossOrigin = 'anonymous'
  image.src = address
  await image.decode()
  return image
}
