import { CENTRE, easeBoth, easeOut, fade, HEIGHT, randomFrom, span, sprite, WIDTH } from '../stage.mjs'

const random = randomFrom(23)

const falling = Array.from({ length: 56 }, (_, index) => {
  const isNear = index % 4 === 0
  const size = isNear ? random(90, 130) : random(40, 76)
  const [x, start, pace] = [
    random(-260, WIDTH),
    random(0, 2.3),
    isNear ? random(900, 1100) : random(560, 820),
  ]
  const [sway, phase, spin] = [random(30, 90), random(0, 6), random(1, 3)]
  const image = ['petal_rose', 'petal_pink', 'petal_cream'][index % 3]
  return sprite(image, size, size, (t) => {
    const age = t - start
    const y = -size + pace * age
    if (age < 0 || y > HEIGHT + size) return null
    return {
      x: x + 120 * age + sway * Math.sin(phase + 2.4 * age),
      y,
      turn: phase + spin * age,
      flip: Math.cos(phase + 3.2 * age),
      alpha: fade(t, 0, 3.4, 0.1, 0.5),
    }
  })
})

/** Petals blow across the screen, and the gift swings down among them. */
export default {
  seconds: 3.4,
  sprites: [
    sprite('glow_warm', 1000, 1000, (t) => ({ ...CENTRE, alpha: 0.8 * fade(t, 0.3, 3.3, 0.6), scale: 1 })),
    sprite('rays_white', 900, 900, (t) => ({
      ...CENTRE,
      alpha: 0.45 * fade(t, 0.7, 3.1, 0.6),
      turn: 0.25 * t,
    })),
    ...falling.filter((_, index) => index % 4 !== 0),
    sprite('gift', 380, 380, (t) => {
      const comes = span(t, 0, 1.1, easeOut)
      const leaves = span(t, 2.9, 3.4, easeBoth)
      return {
        x: CENTRE.x + 230 * Math.sin(4.4 * t) * (1 - comes) + 160 * leaves,
        y: CENTRE.y - 900 * (1 - comes) - 120 * leaves,
        turn: 0.5 * Math.cos(4.4 * t) * (1 - span(t, 0.2, 2.2)) + 0.4 * leaves,
        scale: 1 - 0.3 * leaves,
        alpha: 1 - leaves,
      }
    }),
    ...[
      [-190, -120, 1.1],
      [180, -170, 1.4],
      [210, 90, 1.7],
      [-170, 130, 2],
    ].map(([dx, dy, at]) =>
      sprite('sparkle_white', 110, 110, (t) => {
        const age = span(t, at, at + 0.8)
        return age > 0 && age < 1
          ? { x: CENTRE.x + dx, y: CENTRE.y + dy, scale: Math.sin(Math.PI * age), turn: age }
          : null
      }),
    ),
    // The nearest petals fall in front of the gift.
    ...falling.filter((_, index) => index % 4 === 0),
  ],
}
