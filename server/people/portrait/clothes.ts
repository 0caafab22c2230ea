import { FEMALE } from '@contract/codes'
import { flip } from './hair'
import type { Look } from './look'
import { rotate } from '../random'

interface Clothes {
  /** Behind the neck, such as a hood. */
  back?: string
  front: string
}

/** [base, dark, light, second colour] */
type Colours = readonly [string, string, string, string]

const both = (d: string) => d + flip(d)
const OUTLINE =
  'C410,448 458,462 476,512C492,560 502,610 506,670L94,670C98,610 108,560 124,512C142,462 190,448 '
const CREW = `M352,428${OUTLINE}248,428C262,462 338,462 352,428Z`
const OPEN = `M344,420${OUTLINE}256,420L300,520Z`
const FOLDS = `<path d="${both('M150,640C158,590 160,560 172,530M196,640C192,610 196,590 204,570')}" fill="none" stroke="#000" stroke-width="3" stroke-linecap="round" opacity=".12"/>`
const base = (d: string) => `<path d="${d}" fill="url(#cloth)"/>${FOLDS}`

const tee = ([, dark, , second]: Colours) =>
  base(CREW) +
  `<path d="M250,430C264,464 336,464 350,430" fill="none" stroke="${dark}" stroke-width="7" opacity=".45"/>` +
  `<path d="M110,560C230,584 370,584 490,560M102,600C230,626 370,626 498,600M126,520C230,540 370,540 474,520" fill="none" stroke="${second}" stroke-width="11" opacity=".8"/>`

const hoodie = ([, dark, light]: Colours) =>
  base(CREW) +
  `<path d="${both('M252,420C226,424 206,438 200,456C228,486 268,500 300,500L300,462C276,460 258,444 252,420Z')}" fill="${dark}"/>` +
  `<path d="${both('M250,424C228,428 214,440 210,454C236,478 270,490 300,490L300,468C274,466 256,448 250,424Z')}" fill="${light}" opacity=".45"/>` +
  `<path d="M266,484C262,510 266,530 262,556M334,484C338,510 334,526 338,548" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round"/>`

const shirt = ([, dark, light]: Colours) =>
  base(OPEN) +
  `<path d="M300,520L300,670" stroke="${dark}" stroke-width="3" opacity=".5"/><circle cx="308" cy="560" r="4" fill="${dark}" opacity=".6"/>` +
  `<path d="${both('M256,404C240,414 232,426 230,442L262,500L300,520L262,440Z')}" fill="${dark}" opacity=".35" transform="translate(0 5)"/>` +
  `<path d="${both('M256,404C240,414 232,426 230,442L262,500L300,520L262,440Z')}" fill="${light}"/>`

const dress = ([, dark, light]: Colours) =>
  `<path d="M404,446C450,456 470,480 480,520C494,566 502,610 506,670L94,670C98,610 106,566 120,520C130,480 150,456 196,446C206,500 250,520 300,510C350,520 394,500 404,446Z" fill="url(#cloth)"/>${FOLDS}` +
  `<path d="M196,446C206,500 250,520 300,510C350,520 394,500 404,446" fill="none" stroke="${light}" stroke-width="7" stroke-linecap="round" opacity=".8"/>` +
  `<path d="M266,416C280,446 320,446 334,416" fill="none" stroke="#e9c27a" stroke-width="2.2"/><circle cx="300" cy="441" r="5" fill="${dark}" stroke="#e9c27a" stroke-width="2"/>`

const suit = ([, dark, light, second]: Colours) =>
  `<path d="M256,410L230,440L300,640L370,440L344,410L300,470Z" fill="#fbf8f4"/><path d="M300,462L286,478L294,492L282,600L300,630L318,600L306,492L314,478Z" fill="${second}"/>` +
  base(`M366,424${OUTLINE}234,424L296,670L304,670Z`) +
  `<path d="${both('M236,420C222,428 212,436 206,448L196,506L222,514L212,530L296,670L238,470Z')}" fill="${light}" opacity=".5"/>` +
  `<path d="${both('M236,420L238,470L296,670')}" fill="none" stroke="${dark}" stroke-width="3" opacity=".6"/>` +
  `<path d="${both('M258,402L238,430L268,478L300,466Z')}" fill="#fff" stroke="#d8d2cc" stroke-width="1.5"/>`

const turtleneck = ([, dark, light]: Colours) =>
  base(CREW) +
  `<path d="M252,396C270,410 330,410 348,396C354,416 358,432 362,446C330,470 270,470 238,446C242,432 246,416 252,396Z" fill="${light}"/>` +
  `<path d="M262,404L256,450M276,408L272,458M292,410L290,462M308,410L310,462M324,408L328,458M338,404L344,450" stroke="${dark}" stroke-width="3" opacity=".35"/>` +
  `<path d="M180,500L176,670M220,490L218,670M260,496L260,670M300,500L300,670M340,496L340,670M380,490L382,670M420,500L424,670" stroke="${dark}" stroke-width="5" stroke-dasharray="9 6" opacity=".22"/>`

const jacket = ([, dark, light, second]: Colours) =>
  `<path d="M250,424C264,456 336,456 350,424L380,670L220,670Z" fill="${second}"/>` +
  base(`M364,426${OUTLINE}236,426C226,510 240,600 244,670L356,670C360,600 374,510 364,426Z`) +
  `<path d="${both('M246,408C224,416 204,430 196,450L214,500L246,476C242,452 242,430 246,408Z')}" fill="${light}"/>` +
  `<path d="${both('M246,476C240,540 250,610 252,670M150,560L214,566')}" fill="none" stroke="${dark}" stroke-width="3" opacity=".5"/>`

const HOOD = (dark: string) =>
  `<path d="M300,372C240,372 206,404 200,460L400,460C394,404 360,372 300,372Z" fill="${dark}"/>`

const COLOURS: Colours[] = [
  ['#f3ece2', '#c7b6a4', '#fffaf3', '#e2886a'],
  ['#f0876a', '#b9553f', '#ffb79d', '#fff1e6'],
  ['#6f93b8', '#41617f', '#a9c6e2', '#f6f1ea'],
  ['#f5c35f', '#c58a2d', '#ffe2a0', '#ffffff'],
  ['#7da48b', '#4b705a', '#b3d1bd', '#f8f1e0'],
  ['#3d4560', '#232a40', '#6d779a', '#c9595a'],
  ['#efb6c1', '#c57c8d', '#ffdbe2', '#ffffff'],
  ['#a893c9', '#6f5c94', '#d3c5ea', '#fdf6ff'],
  ['#55504f', '#2f2b2b', '#8b8482', '#f0e4d5'],
  ['#c9a27c', '#8c6846', '#e9cfb1', '#fdf7ee'],
  ['#fdfbf8', '#c4c0c4', '#ffffff', '#7fa2c4'],
]
const WOMEN = [dress, turtleneck, shirt, hoodie, jacket, tee, dress, suit, turtleneck]
const MEN = [hoodie, shirt, suit, tee, turtleneck, jacket, shirt]

export function clothesOf({ seed, sex }: Look, scene: number): Clothes & { colours: Colours } {
  const wear = sex === FEMALE ? rotate(WOMEN, seed, 4, scene) : rotate(MEN, seed, 3, scene)
  const colours = rotate(COLOURS, seed, 5, scene)
  return { colours, front: wear(colours), back: wear === hoodie ? HOOD(colours[1]) : undefined }
}
