import { chance } from '../../people/random'

/** Draws one motif. The same seed always gives the same picture. */
export type Motif = (seed: number) => string

/** A whole number between `from` and `to`. It is always the same for the same seed and purpose. */
export const at = (seed: number, purpose: number, from: number, to: number) =>
  Math.round(from + chance(seed, 300 + purpose) * (to - from))

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('')

/** A background whose colours follow each other from top to bottom. */
export const sky = (...colours: string[]) =>
  `<defs><linearGradient id="sky" x2="0" y2="1">${colours
    .map((colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`)
    .join('')}</linearGradient></defs><rect width="600" height="600" fill="url(#sky)"/>`

export const soft = (id: string, blur: number) =>
  `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${blur}"/></filter>`

export const circle = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`

export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`

export const path = (d: string, fill: string, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`

export const line = (d: string, colour: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
