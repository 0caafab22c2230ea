import { FEMALE, MALE } from '@contract/codes'
import type { Look } from './look'

/** Outline of the head without hair, around x = 300. */
export function faceOutline({ sex, face }: Look): string {
  const man = sex === MALE
  const w = (man ? 91 : 88) + face.cheek
  const j = (man ? 80 : 67) + face.jaw
  const c = (man ? 29 : 17) + face.jaw
  const chin = (man ? 409 : 393) + face.chin
  const side = (s: number) => ({ w: 300 + s * w, j: 300 + s * j, k: 300 + s * (j - 20), c: 300 + s * c })
  const l = side(-1)
  const r = side(1)
  return (
    `M300,150C235,150 ${l.w},190 ${l.w},262C${l.w},305 ${l.w + 5},332 ${l.j},353C${l.k},380 ${l.c},${chin} 300,${chin}` +
    `C${r.c},${chin} ${r.k},380 ${r.j},353C${r.w - 5},332 ${r.w},305 ${r.w},262C${r.w},190 365,150 300,150Z`
  )
}

function openEye({ sex, hair, face }: Look): string {
  const woman = sex === FEMALE
  const h = face.eye
  return (
    `<path d="M-22,2C-15,${-13 - h} 8,${-16 - h} 21,6C10,${12 + h / 2} -12,${13 + h / 2} -22,2Z" fill="#fffaf7"/>` +
    `<g clip-path="url(#eye)"><circle cx="0" cy="-1" r="${12.5 + h / 3}" fill="url(#iris)"/><circle cx="0" cy="-1" r="5.6" fill="#140c0c"/>` +
    `<path d="M-24,-2C-14,-16 10,-18 22,2L22,-20L-24,-20Z" fill="#3a1d1d" opacity=".22" transform="translate(0 4)"/></g>` +
    `<circle cx="-4.5" cy="-6" r="3.9" fill="#fff"/><circle cx="5" cy="4" r="1.8" fill="#fff" opacity=".8"/>` +
    `<path d="M${woman ? '-29,-5' : '-25,0'}C-16,${-16 - h} 9,${-20 - h} 22,7C9,${-14 - h} -13,${-11 - h} -22,3Z" fill="${hair.lash}"/>` +
    (woman
      ? `<path d="M-25,-1L-32,-1M-22,-8L-30,-12" stroke="${hair.lash}" stroke-width="1.8" stroke-linecap="round"/>`
      : '') +
    `<path d="M-20,${-13 - h}C-10,${-22 - h} 8,${-22 - h} 18,${-8 - h}" class="line" stroke-width="1.8" opacity=".55"/>` +
    `<path d="M-15,10C-6,${14 + h / 2} 6,${13 + h / 2} 14,9" class="line" stroke-width="1.4" opacity=".4"/>`
  )
}

const laughingEye = ({ sex, hair }: Look) =>
  `<path d="M-22,5C-14,-11 10,-13 21,6" fill="none" stroke="${hair.lash}" stroke-width="5" stroke-linecap="round"/>` +
  (sex === FEMALE
    ? `<path d="M-22,4L-30,0M-18,-2L-25,-9" stroke="${hair.lash}" stroke-width="2.2" stroke-linecap="round"/>`
    : '') +
  `<path d="M-14,13C-5,17 6,16 13,12" class="line" stroke-width="1.6" opacity=".45"/>`

const MOUTHS = {
  smile: (lip: string) =>
    `<path d="M-25,-4C-14,-5 -7,-9 0,-6C7,-9 14,-5 25,-4C14,4 -14,4 -25,-4Z" fill="${lip}"/>` +
    `<path d="M-24,-3C-12,4 12,4 24,-3C16,14 -16,14 -24,-3Z" fill="${lip}" opacity=".82"/>` +
    `<path d="M-27,-6C-14,4 14,4 27,-6" fill="none" stroke="#8d3a37" stroke-width="2.2" stroke-linecap="round" opacity=".75"/>` +
    `<path d="M-8,6C-3,8 3,8 8,6" fill="none" stroke="#fff" stroke-width="2.6" stroke-linecap="round" opacity=".45"/>`,
  laugh: (lip: string) =>
    `<path d="M-31,-8C-15,-9 -7,-12 0,-9C7,-12 15,-9 31,-8C24,25 -24,25 -31,-8Z" fill="${lip}"/>` +
    `<path d="M-26,-5C-12,-3 12,-3 26,-5C19,16 -19,16 -26,-5Z" fill="#7c2b2f"/>` +
    `<path d="M-25,-5C-12,-3 12,-3 25,-5C20,7 -20,7 -25,-5Z" fill="#fff"/>` +
    `<path d="M-9,15C-3,17 3,17 9,15" fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" opacity=".4"/>`,
}

/** Brows, eyes, nose, mouth and blush; `turn` moves them sideways, as if the head turned. */
export function features(look: Look): string {
  const { sex, face, hair, skin, pose } = look
  const man = sex === MALE
  const t = pose.turn
  const eye = pose.eyesClosed ? laughingEye(look) : openEye(look)
  const brow = man
    ? 'M-32,2C-21,-11 2,-9 25,-3C27,1 26,6 24,7C6,0 -12,-3 -32,2Z'
    : 'M-30,3C-17,-10 4,-8 24,-1C25,2 24,5 22,5C6,-1 -12,-5 -30,3Z'
  const place = (s: number, y: number, part: string, tilt = 0) =>
    `<g transform="translate(${300 + t + s * face.eyeGap} ${y}) scale(${-s * (1 - Math.max(0, s * t) / 60)} 1) rotate(${tilt})">${part}</g>`
  const both = (y: number, part: string, tilt = 0) => place(-1, y, part, tilt) + place(1, y, part, tilt)
  const browPart = `<path d="${brow}" fill="${hair.brow}" opacity=".9"/>`
  return (
    `<g fill="url(#blush)" opacity="${man ? 0.35 : 1}"><ellipse cx="${246 + t}" cy="323" rx="27" ry="17"/><ellipse cx="${354 + t}" cy="323" rx="27" ry="17"/></g>` +
    both(man ? 254 : 249, browPart, face.browTilt) +
    both(284, `<g transform="scale(${man ? 0.95 : 1.09})">${eye}</g>`) +
    `<path d="M${297 + t * 1.3},272C${294 + t * 1.3},292 ${293 + t * 1.5},306 ${296 + t * 1.5},314" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" opacity=".22"/>` +
    `<g transform="translate(${300 + t * 1.5} ${man ? 329 : 323}) scale(${man ? 1.2 : 1})"><path d="M-13,-2C-9,7 9,7 13,-2C8,1 4,3 0,3C-4,3 -8,1 -13,-2Z" fill="${skin.shade}"/>` +
    `<path d="M-9,1C-6,4 -3,2 -1,4M9,1C6,4 3,2 1,4" class="line" stroke-width="1.8" opacity=".7"/></g>` +
    `<g transform="translate(${300 + t * 1.2} ${man ? 363 : 354}) scale(${man ? 1.1 : 0.92} ${man ? 0.9 : 0.95})">${MOUTHS[pose.mouth](man ? skin.lip : face.lipstick)}</g>`
  )
}
