import {
  burst,
  CENTRE,
  easeBoth,
  easeIn,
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

const random = randomFrom(59)
const LANDS = 1.35

const rain = Array.from({ length: 30 }, (_, index) => {
  const [x, start, pace, size] = [random(0, WIDTH), random(1.2, 3.9), random(620, 1050), random(28, 70)]
  const [phase, image] = [random(0, 6), index % 3 ? 'sparkle_gold' : 'star']
  return sprite(image, size, size, (t) => {
    const age = t - start
    const y = -size + pace * age
    if (age < 0 || y > HEIGHT) return null
    return {
      x,
      y,
      turn: phase + 2 * age,
      scale: 0.75 + 0.25 * Math.sin(phase + 11 * age),
      alpha: fade(t, 0, 5),
    }
  })
})

/** Stars that circle the gift: either those that are in front of it now, or those behind it. */
const orbit = (isInFront) =>
  Array.from({ length: 12 }, (_, index) =>
    sprite(index % 2 ? 'star' : 'sparkle_gold', 74, 74, (t) => {
      const angle = (index * Math.PI) / 6 + 2.6 * t
      const depth = Math.sin(angle)
      if (depth >= 0 !== isInFront || t < LANDS || t > 4.5) return null
      const wide = 330 * span(t, LANDS, 2.1, overshoot) * (1 + 1.4 * span(t, 4, 4.5, easeIn))
      return {
        x: CENTRE.x + wide * Math.cos(angle),
        y: CENTRE.y + 60 + 92 * depth,
        scale: 0.8 + 0.35 * depth,
        alpha: fade(t, LANDS, 4.5),
        turn: 3 * t,
      }
    }),
  )

/** Night falls, golden light turns, and the gift comes down into a ring of stars. */
export default {
  seconds: 5,
  sprites: [
    sprite('veil_night', WIDTH, HEIGHT, (t) => ({
      x: WIDTH / 2,
      y: HEIGHT / 2,
      alpha: fade(t, 0, 5, 0.5, 0.6),
    })),
    ...[0.35, -0.22].map((pace, index) =>
      sprite('rays_gold', 1900, 1900, (t) => ({
        ...CENTRE,
        turn: pace * t + index,
        scale: 0.4 + 0.6 * span(t, 0.3, 1.5, easeOut),
        alpha: (index ? 0.55 : 0.85) * fade(t, 0.3, 4.8, 0.7, 0.6),
      })),
    ),
    sprite('glow_gold', 1000, 1000, (t) => ({
      ...CENTRE,
      alpha: fade(t, 0.5, 4.8, 0.6, 0.6),
      scale: 0.9 + 0.07 * Math.sin(4 * t),
    })),
    ...firework(random, 150, 230, 1.9, ['sparkle_gold', 'heart_pink']),
    ...firework(random, 610, 300, 2.5, ['sparkle_white', 'star']),
    ...firework(random, 380, 130, 3.1, ['heart_red', 'sparkle_gold']),
    ...orbit(false),
    sprite('gift', 500, 500, (t) => {
      const comes = span(t, 0.45, LANDS, easeOut)
      const goes = span(t, 4.3, 4.95, easeIn)
      return {
        x: CENTRE.x,
        y: CENTRE.y - 900 * (1 - comes) + 12 * Math.sin(3 * t) - 200 * goes,
        scale: (0.9 + 0.1 * span(t, LANDS, LANDS + 0.5, overshoot)) * (1 + 0.5 * goes),
        alpha: 1 - goes,
      }
    }),
    ...orbit(true),
    ...burst(random, ['sparkle_gold', 'star', 'sparkle_white'], {
      count: 30,
      ...CENTRE,
      start: LANDS,
      life: 1.7,
      speed: 2300,
      size: 84,
      gravity: 500,
    }),
    sprite('flash', 1500, 1500, (t) => {
      const age = span(t, LANDS - 0.05, LANDS + 0.5, easeBoth)
      return age > 0 && age < 1 ? { ...CENTRE, scale: 0.3 + 0.8 * age, alpha: 1 - age } : null
    }),
    ...rain,
  ],
}
