import { FILES_ROOT } from '../media/root'
import { drawing, isMotif, type MotifName } from './drawings/drawing'

const FOLDER = `${FILES_ROOT}square/`

const films = import.meta.glob<string>('./films/*.mp4', { query: '?inline', import: 'default' })

export const squarePicture = (motif: MotifName, seed: number) => `${FOLDER}${motif}_${seed}.webp`
export const squareFilm = (motif: MotifName) => `${FOLDER}${motif}.mp4`

/** For each film, the seed of the drawing with which it begins. */
const FIRST_SEEDS: { [Motif in MotifName]?: number } = { sea: 1, dolphin: 2, snow: 3, stars: 5 }
export const squareCover = (motif: MotifName) => squarePicture(motif, FIRST_SEEDS[motif] ?? 0)

/** The drawing with a name such as "sea_12", as an SVG; undefined if there is none. */
export function squareDrawing(name: string): string | undefined {
  const [motif = '', seed = ''] = name.split('_')
  return isMotif(motif) && /^\d{1,6}$/.test(seed) ? drawing(motif, Number(seed)) : undefined
}

/** The film with this name, as a data URL; undefined if there is none. */
export const squareFilmData = (name: string): Promise<string> | undefined => films[`./films/${name}.mp4`]?.()
