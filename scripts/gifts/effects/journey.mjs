import {
  burst,
  easeBoth,
  easeIn,
  easeOut,
  fade,
  HEIGHT,
  mix,
  randomFrom,
  span,
  sprite,
  WIDTH,
} from '../stage.mjs'

const random = randomFrom(43)
const MIDDLE = { x: WIDTH / 2, y: HEIGHT * 0.46 }
const [ARRIVES, STARTS] = [1.3, 2.9]

/** Where the gift is: in from the right, a rest in the middle, and off to the upper left. */
function place(t) {
  const comes = span(t, 0.2, ARRIVES, easeOut)
  const goes = span(t, STARTS, 3.7, easeIn)
  return {
    x: mix(WIDTH + 330, MIDDLE.x, comes) - 900 * goes,
    y: mix(HEIGHT * 0.66, MIDDLE.y, comes) + 14 * Math.sin(t * 5) - 420 * goes,
    scale: mix(0.55, 1, comes) * (1 + 0.25 * goes),
    turn: 0.16 * (1 - comes) + 0.03 * Math.sin(t * 5) + 0.3 * goes,
  }
}

const clouds = Array.from({ length: 9 }, (_, index) => {
  const [size, y, start] = [random(190, 430), random(80, HEIGHT - 120), random(-0.9, 2.6)]
  const pace = size * 2.1
  return sprite('cloud', size, size, (t) => {
    const x = -size + pace * (t - start)
    return x > -size && x < WIDTH + size ? { x, y, alpha: (index % 2 ? 0.55 : 0.85) * fade(t, 0, 3.9) } : null
  })
})

const streaks = Array.from({ length: 18 }, () => {
  const [y, start, long] = [random(60, HEIGHT - 60), random(0.1, 3.2), random(200, 520)]
  return sprite('streak', long, long, (t) => {
    const x = -long + 2600 * (t - start)
    return x > -long && x < WIDTH + long ? { x, y, alpha: 0.6 } : null
  })
})

const trail = Array.from({ length: 30 }, (_, index) => {
  const start = mix(0.35, 3.6, index / 30)
  const from = place(start)
  const [dx, dy, size] = [random(60, 210), random(-30, 90), random(40, 90)]
  const image = ['sparkle_gold', 'sparkle_white', 'star'][index % 3]
  return sprite(image, size, size, (t) => {
    const age = span(t, start, start + 0.9)
    if (age <= 0 || age >= 1) return null
    return { x: from.x + dx + 420 * age, y: from.y + dy + 60 * age, scale: 1 - age, turn: 4 * age }
  })
})

/** An evening sky rushes by; the gift races through it and takes off. */
export default {
  seconds: 4,
  sprites: [
    sprite('veil_dusk', WIDTH, HEIGHT, (t) => ({
      x: WIDTH / 2,
      y: HEIGHT / 2,
      alpha: fade(t, 0, 4, 0.35, 0.5),
    })),
    sprite('glow_gold', 1200, 1200, (t) => ({
      x: WIDTH / 2,
      y: HEIGHT * 0.72,
      alpha: 0.8 * fade(t, 0.1, 3.9, 0.6, 0.5),
    })),
    ...clouds.slice(0, 5),
    ...streaks,
    ...trail,
    sprite('glow_sky', 760, 760, (t) => ({ ...place(t), turn: 0, alpha: 0.9 * fade(t, 0.3, 3.8) })),
    sprite('rays_white', 1000, 1000, (t) => ({
      ...MIDDLE,
      turn: 0.6 * t,
      alpha: 0.7 * fade(t, ARRIVES - 0.2, STARTS + 0.1, 0.3, 0.3),
    })),
    sprite('gift', 470, 470, place),
    ...burst(random, ['star', 'sparkle_white', 'sparkle_gold'], {
      count: 24,
      ...MIDDLE,
      start: ARRIVES,
      life: 1.5,
      speed: 1700,
      size: 80,
      gravity: 500,
    }),
    sprite('flash', 900, 900, (t) => {
      const age = span(t, STARTS, STARTS + 0.5, easeBoth)
      return age > 0 && age < 1 ? { ...MIDDLE, scale: 0.3 + age, alpha: 1 - age } : null
    }),
    ...clouds.slice(5),
  ],
}
