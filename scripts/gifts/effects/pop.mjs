import {
  bounce,
  burst,
  CENTRE,
  easeIn,
  easeOut,
  fade,
  overshoot,
  randomFrom,
  span,
  sprite,
} from '../stage.mjs'

const random = randomFrom(7)
const LANDS = 0.45

/** The gift drops in, lands with a ring of bubbles and hops away. */
export default {
  seconds: 2.4,
  sprites: [
    sprite('glow_warm', 900, 900, (t) => ({
      ...CENTRE,
      alpha: 0.9 * fade(t, 0.2, 2.3),
      scale: span(t, 0.2, 0.7, easeOut) + 0.04 * Math.sin(t * 7),
    })),
    ...[0, 0.16].map((late) =>
      sprite('ring', 760, 760, (t) => {
        const age = span(t, LANDS + late, LANDS + late + 0.6, easeOut)
        return age > 0 && age < 1 ? { ...CENTRE, scale: 0.2 + age, alpha: 1 - age } : null
      }),
    ),
    ...burst(random, ['bubble', 'sparkle_gold', 'sparkle_white', 'star'], {
      count: 26,
      ...CENTRE,
      start: LANDS,
      life: 1.5,
      speed: 1500,
      size: 84,
      gravity: 420,
    }),
    sprite('gift', 340, 340, (t) => {
      const falls = span(t, 0, LANDS, easeIn)
      const lands = span(t, LANDS, 1.15, bounce)
      const leaves = span(t, 2.05, 2.4, easeIn)
      return {
        x: CENTRE.x,
        y: CENTRE.y - 760 * (1 - falls) - 70 * Math.sin(Math.PI * span(t, 1.25, 1.65)) - 300 * leaves,
        scale: 0.9 + 0.1 * span(t, LANDS, 0.8, overshoot) - 0.5 * leaves,
        stretch: t < LANDS ? 1.12 : 0.78 + 0.22 * lands,
        turn: 0.12 * Math.sin(t * 9) * span(t, 1.2, 1.4) * (1 - leaves),
        alpha: 1 - leaves,
      }
    }),
  ],
}
