import { deflateSync } from 'node:zlib'

/*
 * An SVGA movie is a deflated protobuf message: pictures by name, and sprites that show one of them, with an opacity,
 * a size and a matrix for every frame.
 */

const VARINT = 0
const BYTES = 2
const FLOAT = 5

function varint(value) {
  const bytes = []
  for (; value > 127; value >>>= 7) bytes.push((value & 127) | 128)
  return Buffer.from([...bytes, value])
}

const tag = (number, kind) => varint((number << 3) | kind)
const whole = (number, value) => Buffer.concat([tag(number, VARINT), varint(value)])

function bytes(number, value) {
  const body = Buffer.from(value)
  return Buffer.concat([tag(number, BYTES), varint(body.length), body])
}

function float(number, value) {
  if (value === 0) return Buffer.alloc(0)
  const body = Buffer.alloc(4)
  body.writeFloatLE(value)
  return Buffer.concat([tag(number, FLOAT), body])
}

const message = (number, ...fields) => bytes(number, Buffer.concat(fields))

/** Rounds to a multiple of 1 / `parts`. Rounded numbers repeat more often, which makes the file smaller. */
const round = (value, parts) => Math.round(value * parts) / parts

function frame({ width, height, alpha, matrix: [a, b, c, d, tx, ty] }) {
  const turn = [a, b, c, d].map((value, index) => float(index + 1, round(value, 256)))
  return message(
    2,
    float(1, round(alpha, 32)),
    message(2, float(3, width), float(4, height)),
    message(3, ...turn, float(5, round(tx, 2)), float(6, round(ty, 2))),
  )
}

/** Makes an SVGA file. `images` are PNG files by name. The frames of a sprite are null while it is hidden. */
export function writeMovie({ width, height, fps, frames, images, sprites }) {
  const movie = Buffer.concat([
    bytes(1, '2.0'),
    message(2, float(1, width), float(2, height), whole(3, fps), whole(4, frames)),
    ...Object.entries(images).map(([name, png]) => message(3, bytes(1, name), bytes(2, png))),
    ...sprites.map(({ image, frames }) =>
      message(4, bytes(1, image), ...frames.map((shown) => (shown ? frame(shown) : bytes(2, '')))),
    ),
  ])
  return deflateSync(movie, { level: 9 })
}
