import { FILES_ROOT } from '../media/root'
import { playCover } from './film'
import { plays } from './plays'

/** The address of the drama files. Each drama has a folder. */
export const DRAMAS_ROOT = `${FILES_ROOT}dramas/`

const episodes = import.meta.glob<string>('./episodes/*/*.mp4', { query: '?inline', import: 'default' })

/** The episode at a path such as "letter/4.mp4", as a data URL; undefined if there is none. */
export const episodeData = (path: string): Promise<string> | undefined => episodes[`./episodes/${path}`]?.()

/** The cover at a path such as "letter/cover.webp", as an SVG; undefined if there is none. */
export function coverDrawing(path: string): string | undefined {
  const play = plays.find(({ code }) => path === `${code}/cover.webp`)
  return play && playCover(play)
}
