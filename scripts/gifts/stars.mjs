import { randomFrom, sprite, WIDTH } from './stage.mjs'

const random = randomFrom(83)
const HEIGHT = 100
const SECONDS = 2

/** Stars that shine along the banner of a gift, without end. */
export default {
  seconds: SECONDS,
  width: WIDTH,
  height: HEIGHT,
  sprites: Array.from({ length: 18 }, (_, index) => {
    const [y, late, size] = [index % 2 ? random(4, 16) : random(84, 96), random(0, SECONDS), random(18, 40)]
    const x = 40 + (index * (WIDTH - 80)) / 17
    return sprite(index % 3 ? 'sparkle_gold' : 'sparkle_white', size, size, (t) => {
      const age = ((t + late) % SECONDS) / SECONDS
      return { x: x + 30 * age, y, scale: Math.sin(Math.PI * age), turn: age }
    })
  }),
}
