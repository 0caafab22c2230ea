import type { Sex } from '@contract/codes'
import sharp from 'sharp'
import { lookOf } from '../portrait/look'
import { portrait } from '../portrait/portrait'

/** The size of the video in pixels, like that of a phone held upright. */
export const WIDTH = 360
export const HEIGHT = 640

/** After this number of frames, the movement begins again. */
export const FRAMES = 60
export const FRAMES_PER_SECOND = 12

const BLINKS = [17, 18, 44, 45]
const LAUGH = { from: 24, to: 40 }
/** The person looks smaller than in most portraits, as if further away. */
const ZOOM = 0.98

/** A value that swings between -1 and 1, `times` times in the whole movement. */
const swing = (frame: number, times: number) => Math.sin((2 * Math.PI * times * frame) / FRAMES)

/** One frame of a person who sways, breathes, blinks and laughs now and then. Each pixel has four bytes (RGBA). */
export function drawFrame(seed: number, sex: Sex, frame: number): Promise<Buffer> {
  const { pose } = lookOf(seed, sex, 0)
  const drawing = portrait(seed, sex, 0, {
    turn: pose.turn / 2 + 5 * swing(frame, 1),
    tilt: pose.tilt / 2 + 1.5 * swing(frame, 2),
    zoom: ZOOM + 0.008 * swing(frame, 3),
    eyesClosed: BLINKS.includes(frame),
    mouth: frame >= LAUGH.from && frame < LAUGH.to ? 'laugh' : 'smile',
  })
  const width = (600 * WIDTH) / HEIGHT
  const film =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" ` +
    `viewBox="${300 - width / 2} 0 ${width} 600">${drawing}</svg>`
  return sharp(Buffer.from(film)).ensureAlpha().raw().toBuffer()
}
