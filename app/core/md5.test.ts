import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { md5 } from './md5'

test('the app computes the same MD5 as Node.js, for texts of any length and script', () => {
  for (let length = 0; length < 200; length++) {
    const text = '金豆, coins & 🎁 '.repeat(20).slice(0, length)
    expect(md5(text), text).toBe(createHash('md5').update(text).digest('hex'))
  }
})
