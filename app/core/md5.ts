interface Round {
  /** Combines three numbers of 32 bits ("words"). */
  mix: (b: number, c: number, d: number) => number
  /** Which word of the block comes first, and how far the next one is from it. */
  start: number
  stride: number
  /** By how many bits the sums are rotated: four numbers, used in turn. */
  turns: number[]
}

const ROUNDS: Round[] = [
  { mix: (b, c, d) => (b & c) | (~b & d), start: 0, stride: 1, turns: [7, 12, 17, 22] },
  { mix: (b, c, d) => (b & d) | (c & ~d), start: 1, stride: 5, turns: [5, 9, 14, 20] },
  { mix: (b, c, d) => b ^ c ^ d, start: 5, stride: 3, turns: [4, 11, 16, 23] },
  { mix: (b, c, d) => c ^ (b | ~d), start: 0, stride: 7, turns: [6, 10, 15, 21] },
]
const SINES = Array.from({ length: 64 }, (_, step) => Math.floor(Math.abs(Math.sin(step + 1)) * 2 ** 32))

/**
 * Lower-case hexadecimal MD5 of a text. Every start of the app waits for this code; a library would be ten times as
 * large.
 */
export function md5(text: string): string {
  const bytes = new TextEncoder().encode(text)
  const padded = new DataView(new ArrayBuffer(((bytes.length + 72) >> 6) << 6))
  new Uint8Array(padded.buffer).set(bytes)
  padded.setUint8(bytes.length, 0x80)
  padded.setUint32(padded.byteLength - 8, bytes.length * 8, true)

  const state = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476]
  for (let block = 0; block < padded.byteLength; block += 64) {
    let [a, b, c, d] = state
    for (const [round, { mix, start, stride, turns }] of ROUNDS.entries())
      for (let step = 0; step < 16; step++) {
        const word = padded.getInt32(block + ((start + stride * step) % 16) * 4, true)
        const sum = a + mix(b, c, d) + SINES[round * 16 + step] + word
        const turn = turns[step % 4]
        a = d
        d = c
        c = b
        b = (b + ((sum << turn) | (sum >>> (32 - turn)))) | 0
      }
    for (const [index, word] of [a, b, c, d].entries()) state[index] = (state[index] + word) | 0
  }
  const digest = new DataView(new ArrayBuffer(16))
  for (const [index, word] of state.entries()) digest.setInt32(index * 4, word, true)
  return Array.from(new Uint8Array(digest.buffer), (byte) => byte.toString(16).padStart(2, '0')).join('')
}
