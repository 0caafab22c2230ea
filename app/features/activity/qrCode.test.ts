import jsQR from 'jsqr'
import { expect, test } from 'vitest'
import { qrCode } from './qrCode'

const SIZE = 6
const QUIET = 4

/** Reads the QR code of a text while a square of the shade `cover` (0 to 255) hides the place of the logo. */
function read(text: string, cover: number): string | undefined {
  const { modules, logo } = qrCode(text)
  const count = modules.length
  const width = (count + 2 * QUIET) * SIZE
  const start = (count - logo) / 2
  const isCovered = (place: number) => place >= start && place < start + logo
  const pixels = new Uint8ClampedArray(width * width * 4).fill(255)
  for (let y = 0; y < count * SIZE; y++)
    for (let x = 0; x < count * SIZE; x++) {
      const [row, column] = [Math.floor(y / SIZE), Math.floor(x / SIZE)]
      const shade = isCovered(row) && isCovered(column) ? cover : modules[row]![column] ? 0 : 255
      const place = ((y + QUIET * SIZE) * width + x + QUIET * SIZE) * 4
      pixels.fill(shade, place, place + 3)
    }
  return jsQR(pixels, width, width)?.data
}

test.each([1, 20, 60, 75, 120, 250, 600])(
  'a QR code for %i characters can be read although the logo covers its middle',
  (length) => {
    const text = 'https://kivora.example/?bindData=%7B%22invite_code%22%3A%2226119294%22%7D'
      .repeat(10)
      .slice(0, length)
    expect([read(text, 0), read(text, 255)]).toEqual([text, text])
  },
)
