import { FEMALE } from '@contract/codes'
import type { Look } from './look'
import { chance, pick } from '../random'

const GLASSES = [
  (c: string) =>
    `<g fill="#fff" fill-opacity=".14" stroke="${c}" stroke-width="4"><circle cx="256" cy="287" r="33"/><circle cx="344" cy="287" r="33"/></g>` +
    `<path d="M289,282C295,276 305,276 311,282M223,282L206,276M377,282L394,276" fill="none" stroke="${c}" stroke-width="4"/>`,
  (c: string) =>
    `<g fill="#fff" fill-opacity=".14" stroke="${c}" stroke-width="5"><rect x="221" y="262" width="70" height="50" rx="17"/><rect x="309" y="262" width="70" height="50" rx="17"/></g>` +
    `<path d="M291,280C296,275 304,275 309,280M221,278L206,274M379,278L394,274" fill="none" stroke="${c}" stroke-width="5"/>`,
]

const EARRINGS = [
  '<g fill="#fffdf6" stroke="#e5d3b8"><circle cx="206" cy="330" r="7"/><circle cx="394" cy="330" r="7"/></g>',
  '<g fill="none" stroke="#e8b95c" stroke-width="4"><circle cx="205" cy="342" r="15"/><circle cx="395" cy="342" r="15"/></g>',
  '<path d="M205,326L205,352M395,326L395,352" stroke="#e8b95c" stroke-width="2.5"/><g fill="#f08a78"><circle cx="205" cy="358" r="7"/><circle cx="395" cy="358" r="7"/></g>',
]

const HATS = [
  (c: string, dark: string) =>
    `<path d="M186,200C150,140 220,66 326,72C424,78 450,150 414,198C370,160 240,158 186,200Z" fill="${c}"/>` +
    `<path d="M186,200C240,158 370,160 414,198C412,206 410,210 406,214C350,176 250,176 194,214Z" fill="${dark}"/><path d="M316,74L322,56" stroke="${dark}" stroke-width="7" stroke-linecap="round"/>`,
  (c: string, dark: string) =>
    `<path d="M196,196C190,110 236,76 300,76C364,76 410,110 404,196C350,176 250,176 196,196Z" fill="${c}"/>` +
    `<path d="M196,180C130,206 138,236 160,236C230,204 370,204 440,236C462,236 470,206 404,180C350,162 250,162 196,180Z" fill="${dark}"/>` +
    `<path d="M196,180C250,162 350,162 404,180" fill="none" stroke="#fff" stroke-width="3" stroke-dasharray="8 6" opacity=".5"/>`,
]

const headphones = (c: string, dark: string) =>
  `<path d="M192,282C164,160 226,96 300,96C374,96 436,160 408,282" fill="none" stroke="${dark}" stroke-width="15"/>` +
  `<path d="M196,230C190,160 236,100 300,100" fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round" opacity=".4"/>` +
  `<g fill="${c}" stroke="${dark}" stroke-width="4"><rect x="170" y="252" width="36" height="76" rx="18"/><rect x="394" y="252" width="36" height="76" rx="18"/></g>`

const scarf = (c: string, dark: string) =>
  `<path d="M226,400C250,424 350,424 374,400C398,416 402,452 386,470C340,496 260,496 214,470C198,452 202,416 226,400Z" fill="${c}"/>` +
  `<path d="M330,474L346,610L398,600L376,462Z" fill="${c}"/><path d="M330,474L346,610M222,436C260,462 340,462 380,434M216,458C260,480 330,482 384,460" fill="none" stroke="${dark}" stroke-width="4" opacity=".45"/>`

const COLOURS = [
  ['#e9705a', '#b8483a'],
  ['#f4e6d2', '#cbb196'],
  ['#4c5a7d', '#2f3a58'],
  ['#d9a441', '#a47525'],
  ['#7f9c86', '#567260'],
] as const

/** What a person wears over clothes and hair. The glasses are the same in each scene, the rest may change. */
export function accessoriesOf(
  { seed, sex }: Look,
  scene: number,
  hatFits: boolean,
): { neck: string; face: string; head: string } {
  const shot = seed * 62 + scene * 2 + sex
  const [colour, dark] = pick(COLOURS, shot, 21)
  const glasses =
    chance(seed, 19 + sex) < 0.16
      ? pick(GLASSES, seed, 23)(pick(['#2e2a2c', '#b98a4e', '#7a4a3a'], seed, 24))
      : ''
  const earrings = sex === FEMALE && chance(seed, 25) < 0.6 ? pick(EARRINGS, shot, 26) : ''
  const extra = chance(shot, 27)
  return {
    neck: extra > 0.93 ? scarf(colour, dark) : '',
    face: earrings + glasses,
    head: !hatFits
      ? ''
      : extra < 0.07
        ? pick(HATS, shot, 28)(colour, dark)
        : extra < 0.12
          ? headphones(colour, dark)
          : '',
  }
}
