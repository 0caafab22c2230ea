import { MALE, type Sex } from '@contract/codes'
import { accessoriesOf } from './accessories'
import { clothesOf } from './clothes'
import { faceOutline, features } from './face'
import { hairOf } from './hair'
import { type Look, lookOf } from './look'
import { rotate } from '../random'
import { type Scene, SCENES } from './scenes'

const stops = (colours: readonly string[]) =>
  colours.map((c, i) => `<stop offset="${i / (colours.length - 1)}" stop-color="${c}"/>`).join('')

/** Hair behind the temples, so that no background shows between ear and hair. */
const TEMPLES = 'M204,200L203,290L240,370L360,370L397,290L396,200Z'
const EAR = 'M212,262C196,250 186,266 190,288C193,310 204,322 214,316Z'
const EARS = `${EAR}M388,262C404,250 414,266 410,288C407,310 396,322 386,316Z`
const bodyOf = (man: boolean) => {
  const n = man ? 54 : 36
  return (
    `M${300 - n},340L${300 - n},398C${300 - n},426 ${270 - n},436 214,446C160,456 136,480 124,520L110,670L490,670L476,520C464,480 440,456 386,446` +
    `C${330 + n},436 ${300 + n},426 ${300 + n},398L${300 + n},340Z`
  )
}

/**
 * Draws a young adult as an SVG of 600 x 600. The seed gives the face and the hair; `scene` gives place, clothes
 * and pose, so that the pictures of one album show one person. `pose` changes the pose of that picture.
 */
export function portrait(seed: number, sex: Sex, scene = 0, pose: Partial<Look['pose']> = {}): string {
  const usual = lookOf(seed, sex, scene)
  const look = { ...usual, pose: { ...usual.pose, ...pose } }
  const place = rotate(SCENES, seed, 3, scene)
  const { skin, hair } = look
  const style = hairOf(look)
  const zoom = look.pose.zoom - (style.high ? 0.1 : 0)
  const clothes = clothesOf(look, scene)
  const extras = accessoriesOf(look, scene, !style.high)
  const face = faceOutline(look)
  const body = bodyOf(sex === MALE)
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 600" width="600" height="600">${defs(look, place, clothes.colours, { face, body, front: style.front })}` +
    `<rect width="600" height="600" fill="url(#sky)"/>${place.far(seed + scene)}` +
    `<g transform="translate(300 306) scale(${zoom.toFixed(3)}) translate(-300 -268)">` +
    `<g transform="rotate(${look.pose.tilt} 300 410)">${style.back ? `<path d="${style.back}" fill="url(#hairBack)"/>` : ''}<path d="${TEMPLES}" fill="${hair.dark}"/></g>` +
    (clothes.back ?? '') +
    `<use href="#torso" fill="url(#neck)"/><use href="#head" fill="${skin.shade}" opacity=".75" clip-path="url(#body)" y="26"/>` +
    clothes.front +
    extras.neck +
    `<g transform="rotate(${look.pose.tilt} 300 410)">` +
    (style.locks ? `<path d="${style.locks}" fill="url(#hair)"/>` : '') +
    (style.ears
      ? `<path d="${EARS}" fill="${skin.base}"/><path d="M206,272C198,268 196,280 200,296M394,272C402,268 404,280 400,296" class="line" stroke-width="2.5" opacity=".5"/>`
      : '') +
    `<use href="#head" fill="url(#skin)"/>` +
    `<g clip-path="url(#face)"><use href="#front" fill="${skin.shade}" opacity=".6" y="9"/></g>` +
    features(look) +
    `<use href="#front" fill="url(#hair)" stroke="url(#hair)" stroke-width="1.5"/><use href="#front" fill="url(#gloss)"/><path d="${style.strands}" fill="none" stroke="${hair.light}" stroke-width="3" stroke-linecap="round" opacity=".3"/>` +
    extras.face +
    extras.head +
    `</g></g><rect width="600" height="600" fill="url(#light)"/></svg>`
  )
}

interface Outlines {
  face: string
  body: string
  front: string
}

function defs(look: Look, { sky, light }: Scene, cloth: readonly string[], { face, body, front }: Outlines) {
  const { skin, hair } = look
  return (
    `<defs><linearGradient id="sky" x2="0" y2="1">${stops(sky)}</linearGradient>` +
    `<radialGradient id="skin" cx=".42" cy=".5" r=".68">${stops([skin.light, skin.base, skin.shade])}</radialGradient>` +
    `<linearGradient id="neck" x2="0" y2="1">${stops([skin.shade, skin.base, skin.light])}</linearGradient>` +
    `<linearGradient id="hair" gradientUnits="userSpaceOnUse" x1="260" y1="100" x2="320" y2="520">${stops([hair.base, hair.base, hair.dark, hair.base])}</linearGradient>` +
    `<radialGradient id="gloss" gradientUnits="userSpaceOnUse" cx="290" cy="336" r="224"><stop offset=".66" stop-color="${hair.light}" stop-opacity="0"/><stop offset=".78" stop-color="${hair.light}" stop-opacity=".75"/><stop offset=".9" stop-color="${hair.light}" stop-opacity="0"/></radialGradient>` +
    `<linearGradient id="hairBack" x2="0" y2="1">${stops([hair.base, hair.dark])}</linearGradient>` +
    `<linearGradient id="cloth" x2=".3" y2="1">${stops([cloth[2]!, cloth[0]!, cloth[1]!])}</linearGradient>` +
    `<linearGradient id="iris" x2="0" y2="1">${stops(['#241414', look.face.iris, '#d59a6a'])}</linearGradient>` +
    `<radialGradient id="blush"><stop stop-color="#ff7d74" stop-opacity=".5"/><stop offset="1" stop-color="#ff7d74" stop-opacity="0"/></radialGradient>` +
    `<radialGradient id="light" cx=".2" cy=".1" r=".9"><stop stop-color="${light}" stop-opacity=".34"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient>` +
    `<path id="head" d="${face}"/><path id="torso" d="${body}"/><path id="front" d="${front}"/>` +
    `<clipPath id="face"><use href="#head"/></clipPath><clipPath id="body"><use href="#torso"/></clipPath>` +
    `<clipPath id="eye"><path d="M-22,2C-15,-16 8,-19 21,6C10,14 -12,15 -22,2Z"/></clipPath>` +
    `</defs>` +
    `<style>.line{fill:none;stroke:${skin.line};stroke-linecap:round}</style>`
  )
}
