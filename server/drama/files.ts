import { FILES_ROOT } from '../media/root'
import { playCover } from './film'
import { plays } from './plays'

/** Where the files of the dramas lie: a folder for each. */
export const DRAMAS_ROOT = `${FILES_ROOT}dramas/`

const episodes = import.meta.glob<string>('./episodes/*/*.mp4', { query: '?inline', import: 'default' })

/** The episode behind "letter/4.mp4", as the bundle holds it. */
export const episodeData = (path: string): Promise<string> | undefined => episodes[`./episodes/${path}`]?.()

/** The drawing behind "letter/cover.webp", or nothing. */
export function coverDrawing(path: string): string | undefined {
  const play = plays.find(({ code }) => path === `${code}/cover.webp`)
  return play && playCover(play)
}
