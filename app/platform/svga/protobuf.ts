/** A number, or the bytes of a text, a file or another message. */
type Value = number | Uint8Array

const VARINT = 0
const BYTES = 2
const FLOAT = 5

/** Reads the fields of a protobuf message, as far as SVGA movies use them. */
export function* fieldsOf(message: Uint8Array): Generator<[number: number, value: Value]> {
  const view = new DataView(message.buffer, message.byteOffset, message.byteLength)
  let at = 0
  const varint = () => {
    let value = 0
    for (let factor = 1; ; factor *= 128) {
      const byte = view.getUint8(at++)
      value += (byte & 127) * factor
      if (byte < 128) return value
    }
  }
  while (at < message.length) {
    const tag = varint()
    const kind = tag & 7
    if (kind === VARINT) yield [tag >>> 3, varint()]
    else if (kind === FLOAT) {
      yield [tag >>> 3, view.getFloat32(at, true)]
      at += 4
    } else if (kind === BYTES) {
      const length = varint()
      if (at + length > message.length) throw new Error('protobuf: cut off')
      yield [tag >>> 3, message.subarray(at, at + length)]
      at += length
    } else throw new Error(`protobuf: field of kind ${kind}`)
  }
}

/** Reads a message that consists of `count` numbers. A number that the message leaves out is 0. */
export function numbersOf(message: Uint8Array, count: number): number[] {
  const numbers = Array.from<number>({ length: count }).fill(0)
  for (const [number, value] of fieldsOf(message)) if (typeof value === 'number') numbers[number - 1] = value
  return numbers
}
