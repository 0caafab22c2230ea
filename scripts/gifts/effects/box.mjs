import { burst, CENTRE, easeIn, easeOut, fade, overshoot, randomFrom, span, sprite } from '../stage.mjs'

const random = randomFrom(71)
const [LANDS, OPENS] = [0.4, 1.7]
const BOX = { x: CENTRE.x, y: CENTRE.y + 190 }

/** The angle of the box, which trembles three times, more each time. */
function tremble(t) {
  const strength = [0.55, 0.95, 1.35].reduce(
    (sum, at, index) => sum + (0.05 + 0.05 * index) * Math.sin(Math.PI * span(t, at, at + 0.32)),
    0,
  )
  return strength * Math.sin(46 * t)
}

const isThere = (t) => 1 - span(t, 3.2, 3.6)

/** A box shakes and bursts open, and the gift rises out of it. */
export default {
  seconds: 3.8,
  sprites: [
    sprite('glow_gold', 1200, 1200, (t) => ({
      ...CENTRE,
      alpha: 0.4 * span(t, 0.3, 0.8) * isThere(t) + 0.55 * fade(t, OPENS, 3.6),
    })),
    sprite('rays_gold', 1700, 1700, (t) => ({
      ...CENTRE,
      turn: 0.5 * t,
      scale: span(t, OPENS, OPENS + 0.5, easeOut),
      alpha: 0.95 * fade(t, OPENS, 3.6, 0.1, 0.5),
    })),
    sprite('gift', 440, 440, (t) => {
      const rises = span(t, OPENS, OPENS + 0.7, overshoot)
      if (t < OPENS) return null
      return {
        x: CENTRE.x,
        y: BOX.y - 300 * rises + 10 * Math.sin(4 * t),
        scale: (0.25 + 0.75 * rises) * (1 + 0.4 * span(t, 3.4, 3.8)),
        turn: 0.05 * Math.sin(5 * t),
        alpha: 1 - span(t, 3.4, 3.8),
      }
    }),
    sprite('box', 360, 360, (t) => ({
      x: BOX.x,
      y: BOX.y - 900 * (1 - span(t, 0, LANDS, easeIn)) + 240 * span(t, 2.2, 3.2, easeIn),
      turn: tremble(t),
      stretch: 1 - 0.14 * Math.sin(Math.PI * span(t, LANDS, LANDS + 0.25)),
      alpha: 1 - span(t, 2.4, 3),
    })),
    sprite('lid', 380, 380, (t) => {
      const flies = span(t, OPENS, OPENS + 0.8, easeOut)
      return {
        x: BOX.x + 300 * flies,
        y: BOX.y - 150 - 900 * (1 - span(t, 0, LANDS, easeIn)) - 760 * flies,
        turn: tremble(t) + 2.6 * flies,
        alpha: 1 - span(t, OPENS + 0.4, OPENS + 0.8),
      }
    }),
    sprite('flash', 1300, 1300, (t) => {
      const age = span(t, OPENS, OPENS + 0.5)
      return age > 0 && age < 1 ? { x: BOX.x, y: BOX.y - 120, scale: 0.3 + age, alpha: 1 - age } : null
    }),
    ...burst(random, ['paper_red', 'star', 'paper_yellow', 'sparkle_gold', 'paper_blue', 'paper_violet'], {
      count: 42,
      x: BOX.x,
      y: BOX.y - 120,
      start: OPENS,
      life: 1.9,
      speed: 2900,
      size: 76,
      gravity: 900,
      from: -2.7,
      to: -0.45,
      flutters: true,
    }),
  ],
}
