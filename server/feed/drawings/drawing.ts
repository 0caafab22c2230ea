import { chance } from '../../people/random'
import { animals } from './animals'
import { food } from './food'
import { outdoors } from './outdoors'

const motifs = { ...food, ...animals, ...outdoors }

export type MotifName = keyof typeof motifs

export const isMotif = (name: string): name is MotifName => Object.hasOwn(motifs, name)

/** A picture for a post, as an SVG of 600 x 600. Each seed gives another variant of the motif. */
export function drawing(name: MotifName, seed: number): string {
  const zoom = 1 + chance(seed, 330) * 0.14
  const isMirrored = chance(seed, 331) < 0.5
  const corner = (300 * (1 - zoom)).toFixed(1)
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 600" width="600" height="600">' +
    '<defs><radialGradient id="light" cx=".2" cy=".1" r="1.1"><stop stop-color="#fff3d8" stop-opacity=".28"/><stop offset=".6" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#28130f" stop-opacity=".22"/></radialGradient></defs>' +
    `<g transform="${isMirrored ? 'translate(600 0) scale(-1 1) ' : ''}translate(${corner} ${corner}) scale(${zoom.toFixed(3)})">${motifs[name](seed)}</g>` +
    '<rect width="600" height="600" fill="url(#light)"/></svg>'
  )
}
