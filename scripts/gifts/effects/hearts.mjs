import {
  burst,
  CENTRE,
  easeOut,
  fade,
  HEIGHT,
  overshoot,
  randomFrom,
  span,
  sprite,
  WIDTH,
} from '../stage.mjs'

const random = randomFrom(11)
const BEATS = [0.75, 1.25, 1.75]

/** 1 at each beat, and soon 0 again. */
const beat = (t) => BEATS.reduce((sum, at) => sum + (t >= at ? Math.exp(-9 * (t - at)) : 0), 0)

const rising = Array.from({ length: 24 }, (_, index) => {
  const [x, start, pace] = [random(40, WIDTH - 40), random(0, 1.5), random(560, 900)]
  const [size, sway, phase] = [random(44, 120), random(20, 60), random(0, 6)]
  const image = ['heart_red', 'heart_pink', 'heart_peach'][index % 3]
  return sprite(image, size, size, (t) => {
    const age = t - start
    if (age < 0 || age > 1.5) return null
    return {
      x: x + sway * Math.sin(phase + 3 * age),
      y: HEIGHT + size - pace * age,
      turn: 0.35 * Math.sin(phase + 3 * age + 1),
      scale: span(age, 0, 0.3, overshoot),
      alpha: 1 - span(age, 1, 1.5),
    }
  })
})

/** The gift beats like a heart, while small hearts rise from below. */
export default {
  seconds: 3,
  sprites: [
    sprite('glow_pink', 1100, 1100, (t) => ({
      ...CENTRE,
      alpha: 0.85 * fade(t, 0, 2.9),
      scale: 0.75 * span(t, 0, 0.6, easeOut) + 0.3 * beat(t),
    })),
    ...rising,
    ...BEATS.map((at) =>
      sprite('ring', 900, 900, (t) => {
        const age = span(t, at, at + 0.7, easeOut)
        return age > 0 && age < 1 ? { ...CENTRE, scale: 0.25 + age, alpha: 0.9 * (1 - age) } : null
      }),
    ),
    ...burst(random, ['heart_red', 'heart_pink', 'sparkle_white'], {
      count: 22,
      ...CENTRE,
      start: BEATS[0],
      life: 1.6,
      speed: 1700,
      size: 80,
      gravity: 300,
    }),
    sprite('gift', 360, 360, (t) => ({
      ...CENTRE,
      scale: span(t, 0.1, 0.6, overshoot) * (1 + 0.22 * beat(t)) * (1 - 0.4 * span(t, 2.6, 3)),
      turn: 0.06 * Math.sin(t * 4),
      alpha: 1 - span(t, 2.6, 3),
    })),
  ],
}
