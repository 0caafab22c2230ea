import type { Sex } from '@contract/codes'
import { portrait } from './portrait'
import { chance, rotate } from '../random'

// Draws the short videos of women for the wall of videos: three shots in different places, while hearts, stars or the
// like float by.

export const WIDTH = 360
export const HEIGHT = 640
export const FRAMES_PER_SECOND = 15

/** The frames of one shot. */
const SHOT = 38
export const FRAMES = 3 * SHOT

/** Scene number of the first shot; the album uses 1 to 6. */
const FIRST_SCENE = 14

const HEART = 'M0,7C-9,1 -9,-7 -4,-7C-1,-7 0,-4 0,-3C0,-4 1,-7 4,-7C9,-7 9,1 0,7Z'
const PETAL = 'M0,-8C6,-5 6,4 0,8C-6,4 -6,-5 0,-8Z'
const STAR = 'M0,-9L2,-2L9,0L2,2L0,9L-2,2L-9,0L-2,-2Z'
const BUBBLE = 'M-7,0A7,7 0 1 1 7,0A7,7 0 1 1 -7,0Z'

/** The shapes that float by. `way`: how far down they move in the whole film, in heights of the picture. */
const FLOATING = [
  { shape: HEART, colours: ['#ff6f91', '#ff9a5a', '#ffd0dc'], way: -1 },
  { shape: PETAL, colours: ['#ffc2d4', '#ff9db9', '#fff0f4'], way: 1 },
  { shape: STAR, colours: ['#ffe9a8', '#fff', '#ffcf70'], way: -0.4 },
  { shape: BUBBLE, colours: ['#ffffff', '#cfeaff', '#ffe3f0'], way: -0.8 },
]
const PIECES = 16

const wave = (frame: number, length: number) => Math.sin((2 * Math.PI * frame) / length)

function floating(seed: number, frame: number): string {
  const { shape, colours, way } = rotate(FLOATING, seed, 1)
  const piece = (_: unknown, index: number) => {
    const is = (purpose: number) => chance(seed * PIECES + index, purpose)
    // A piece that leaves the picture at the bottom comes back at the top, and the other way round.
    const y = (((is(1) + (way * frame) / FRAMES) % 1) + 1) % 1
    const x = is(2) + 0.04 * wave(frame + SHOT * is(3), SHOT)
    const place = `translate(${(x * WIDTH).toFixed(1)} ${(y * (HEIGHT + 60) - 30).toFixed(1)})`
    const turn = `rotate(${(is(4) * 90 + 25 * wave(frame, SHOT)).toFixed(0)}) scale(${(0.7 + is(5)).toFixed(2)})`
    return `<path d="${shape}" transform="${place} ${turn}" fill="${colours[index % 3]}" opacity="${(0.45 + is(6) * 0.4).toFixed(2)}"/>`
  }
  return Array.from({ length: PIECES }, piece).join('')
}

/** One frame of a person's video, as an SVG. */
export function filmFrame(seed: number, sex: Sex, frame: number): string {
  const shot = Math.floor(frame / SHOT)
  const moment = frame % SHOT
  const isBlinking = moment === 12 || moment === 13 || moment === 30
  // Each shot has its own distance, and comes slowly closer.
  const drawing = portrait(seed, sex, FIRST_SCENE + shot, {
    turn: 7 * wave(moment + 8 * shot, SHOT * 1.3),
    tilt: (shot === 1 ? -4 : 3) * wave(moment, SHOT),
    zoom: [0.92, 1.12, 0.98][shot]! + (0.1 * moment) / SHOT,
    eyesClosed: isBlinking,
    mouth: moment > 14 + 5 * shot && moment < 34 ? 'laugh' : 'smile',
  })
  const width = (600 * WIDTH) / HEIGHT
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">` +
    `<svg width="${WIDTH}" height="${HEIGHT}" viewBox="${300 - width / 2} 0 ${width} 600">${drawing}</svg>` +
    `${floating(seed, frame)}</svg>`
  )
}
