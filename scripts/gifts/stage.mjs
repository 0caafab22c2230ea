/** The size of the effects in px: a phone screen of 375 × 667 at double resolution. */
export const WIDTH = 750
export const HEIGHT = 1334
export const FPS = 30

export const CENTRE = { x: WIDTH / 2, y: HEIGHT * 0.43 }

const clamp = (value) => Math.min(1, Math.max(0, value))

const linear = (t) => t
export const easeIn = (t) => t ** 3
export const easeOut = (t) => 1 - (1 - t) ** 3
export const easeBoth = (t) => (t < 0.5 ? 4 * t ** 3 : 1 - (2 - 2 * t) ** 3 / 2)
/** Goes a little too far, and comes back. */
export const overshoot = (t) => 1 + 2.7 * (t - 1) ** 3 + 1.7 * (t - 1) ** 2
export const bounce = (t) => 1 - Math.abs(Math.cos(t * Math.PI * 2.5)) * (1 - t) ** 2

/** Grows from 0 to 1 while `time` goes from `from` to `to`. Is 0 before, and 1 afterwards. */
export const span = (time, from, to, ease = linear) => ease(clamp((time - from) / (to - from)))

export const mix = (from, to, share) => from + (to - from) * share

/** The opacity of something that appears at `start` and has disappeared at `end`. */
export const fade = (time, start, end, inTime = 0.25, outTime = 0.35) =>
  span(time, start, start + inTime) * (1 - span(time, end - outTime, end))

/** Makes a random function that gives the same numbers at every run, so that the effects do not change. */
export function randomFrom(seed) {
  let state = seed
  return (low = 0, high = 1) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return low + (high - low) * (state / 2 ** 32)
  }
}

/**
 * A picture that moves. For a time in seconds, `at` gives the position of its centre and its look, or null while it is
 * hidden. `flip`, from 1 to -1, turns it around its upright axis like a falling leaf; `turn` is in radians.
 */
export const sprite = (image, width, height, at) => ({ image, width, height, at })

/** The look of a sprite in each frame; null while it is hidden. */
export function framesOf({ width, height, at }, count) {
  return Array.from({ length: count }, (_, index) => {
    const shown = at(index / FPS)
    if (!shown) return null
    const { x, y, scale = 1, stretch = 1, turn = 0, flip = 1, alpha = 1 } = shown
    // Too faint or too small to be seen. The player skips empty frames.
    if (alpha < 0.05 || scale < 0.01) return null
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
    const [across, along] = [scale * flip, scale * stretch]
    const [a, b, c, d] = [cos * across, sin * across, -sin * along, cos * along]
    const matrix = [a, b, c, d, x - (a * width + c * height) / 2, y - (b * width + d * height) / 2]
    return { width, height, alpha, matrix }
  })
}

/** Pieces that fly apart from one place and fall. `from` and `to` limit their directions, in radians. */
export function burst(random, images, options) {
  const { count, x, y, start, life, speed, size, gravity = 900, from = 0, to = Math.PI * 2 } = options
  return Array.from({ length: count }, (_, index) => {
    const direction = mix(from, to, (index + random(0.1, 0.9)) / count)
    const [pace, end] = [speed * random(0.45, 1), life * random(0.7, 1)]
    const [wide, spin, phase] = [size * random(0.6, 1.2), random(-7, 7), random(0, 6)]
    return sprite(images[index % images.length], wide, wide, (time) => {
      const age = time - start
      if (age < 0 || age > end) return null
      // The air slows the piece down.
      const way = (pace * (1 - Math.exp(-2.6 * age))) / 2.6
      return {
        x: x + Math.cos(direction) * way,
        y: y + Math.sin(direction) * way + (gravity * age ** 2) / 2,
        turn: phase + spin * age,
        flip: options.flutters ? Math.cos(phase + 9 * age) : 1,
        scale: span(age, 0, 0.12) * (1 - span(age, end * 0.65, end)),
      }
    })
  })
}

/** A flash in the sky, from which pictures fly apart. */
export const firework = (random, x, y, start, images) => [
  sprite('flash', 480, 480, (time) => {
    const age = span(time, start, start + 0.4)
    return age > 0 && age < 1 ? { x, y, scale: 0.3 + age, alpha: 1 - age } : null
  }),
  ...burst(random, images, { count: 19, x, y, start, life: 1.3, speed: 1200, size: 64, gravity: 260 }),
]
