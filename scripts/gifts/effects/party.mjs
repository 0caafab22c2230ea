import {
  burst,
  CENTRE,
  easeOut,
  fade,
  firework,
  HEIGHT,
  overshoot,
  randomFrom,
  span,
  sprite,
  WIDTH,
} from '../stage.mjs'

const random = randomFrom(31)
const PAPERS = ['paper_red', 'paper_yellow', 'paper_blue', 'paper_green', 'paper_violet']

/** Paper shot up from a lower corner. */
const cannon = (x, from, to, start) =>
  burst(random, PAPERS, {
    count: 30,
    x,
    y: HEIGHT * 0.86,
    start,
    life: 2.6,
    speed: 4300,
    size: 66,
    gravity: 620,
    from,
    to,
    flutters: true,
  })

/** Paper from both sides, fireworks above, and the gift jumps for joy. */
export default {
  seconds: 3.6,
  sprites: [
    sprite('glow_gold', 1100, 1100, (t) => ({ ...CENTRE, alpha: 0.75 * fade(t, 0, 3.4, 0.4, 0.6) })),
    sprite('rays_gold', 1300, 1300, (t) => ({
      ...CENTRE,
      alpha: 0.6 * fade(t, 0.3, 3.2, 0.5, 0.6),
      turn: 0.5 * t,
      scale: span(t, 0.2, 0.9, easeOut),
    })),
    ...firework(random, 190, 260, 0.9, ['sparkle_gold', 'star']),
    ...firework(random, 590, 200, 1.35, ['sparkle_white', 'heart_pink']),
    ...firework(random, 390, 120, 1.9, ['star', 'sparkle_white']),
    ...cannon(10, -1.5, -0.75, 0.25),
    sprite('gift', 400, 400, (t) => {
      const jump = Math.abs(Math.sin(Math.PI * span(t, 0.9, 2.9) * 3))
      const leaves = span(t, 3.2, 3.6)
      return {
        x: CENTRE.x,
        y: CENTRE.y + 40 - 90 * jump,
        scale: span(t, 0.15, 0.75, overshoot) * (1 + 0.5 * leaves),
        stretch: 0.92 + 0.12 * jump,
        turn: 0.1 * Math.sin(t * 6),
        alpha: 1 - leaves,
      }
    }),
    ...cannon(WIDTH - 10, -2.4, -1.65, 0.4),
  ],
}
