import { FEMALE, MALE } from '@contract/codes'
import { portrait } from '../people/portrait/portrait'
import type { Play } from './plays'

// Draws the episodes of the dramas. In each, the woman speaks first, then the man answers.

export const WIDTH = 360
export const HEIGHT = 640
export const FRAMES_PER_SECOND = 10

/** Frames of one shot, in which one person speaks. */
const SHOT = 20
export const FRAMES = 2 * SHOT

/** The picture changes only every second frame, which keeps the files small. */
const STEP = 2

const upright = (drawing: string, more = '') => {
  const width = (600 * WIDTH) / HEIGHT
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">` +
    `<svg width="${WIDTH}" height="${HEIGHT}" viewBox="${300 - width / 2} 0 ${width} 600">${drawing}</svg>${more}</svg>`
  )
}

const words = (text: string) =>
  `<text x="${WIDTH / 2}" y="480" text-anchor="middle" font-family="Noto Sans CJK SC" font-weight="700" font-size="25" fill="#fff" stroke="#2b1a20" stroke-width="5" stroke-linejoin="round" paint-order="stroke">${text}</text>`

function sceneOf({ scenes, episodes }: Play, episode: number): number {
  return scenes[Math.floor(((episode - 1) * scenes.length) / episodes.length)]!
}

/** One picture of an episode, as an SVG. */
export function playFrame(play: Play, episode: number, frame: number): string {
  const speaker = frame < SHOT ? 0 : 1
  const moment = (frame % SHOT) - (frame % STEP)
  const isTalking = moment > 1 && moment < SHOT - 5
  const lean = Math.sin((2 * Math.PI * moment) / SHOT)
  const drawing = portrait(play.leads[speaker], speaker === 0 ? FEMALE : MALE, sceneOf(play, episode), {
    turn: (speaker === 0 ? 5 : -5) + 2 * lean,
    tilt: 2 * lean,
    zoom: 0.86,
    eyesClosed: moment === SHOT - 4,
    mouth: isTalking && moment % 4 === 0 ? 'laugh' : 'smile',
  })
  return upright(drawing, words(play.episodes[episode - 1]![speaker]))
}

/** The cover of a drama, in the format 3:4. */
export const playCover = ({ leads, scenes }: Play) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="450" height="600" viewBox="75 0 450 600">${portrait(leads[0], FEMALE, scenes[0], { zoom: 1.05, tilt: -3 })}</svg>`
