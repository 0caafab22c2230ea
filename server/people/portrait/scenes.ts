import { chance } from '../random'

export interface Scene {
  /** The colours of the backdrop, from top to bottom. */
  sky: readonly [string, string, string]
  /** Draws what is behind the person, in front of the backdrop. */
  far: (seed: number) => string
  /** Colour of the light that falls on the person. */
  light: string
}

const times = (n: number, draw: (i: number) => string) =>
  Array.from({ length: n }, (_, i) => draw(i)).join('')
const at = (seed: number, i: number, from: number, to: number) =>
  Math.round(from + chance(seed, 100 + i) * (to - from))

const bokeh = (seed: number, n: number, colours: string[], top: number, bottom: number, size = 34) =>
  times(
    n,
    (i) =>
      `<circle cx="${at(seed, i, 0, 600)}" cy="${at(seed, i + 40, top, bottom)}" r="${at(seed, i + 80, size / 2, size)}" fill="${colours[i % colours.length]}" opacity="${(0.3 + chance(seed, i + 220) * 0.4).toFixed(2)}"/>`,
  )

const leaf = (x: number, y: number, angle: number, size: number, colour: string) =>
  `<path transform="translate(${x} ${y}) rotate(${angle}) scale(${size})" d="M0,0C-34,-40 -30,-110 0,-150C30,-110 34,-40 0,0Z" fill="${colour}"/>`

export const SCENES: Scene[] = [
  {
    // sunset over hills
    sky: ['#ff9a76', '#ffc98f', '#ffe7bd'],
    light: '#ffd0a0',
    far: (s) =>
      `<circle cx="${at(s, 1, 90, 510)}" cy="${at(s, 2, 150, 260)}" r="66" fill="#fff3cf"/>` +
      `<path d="M0,360C120,290 220,350 330,320C440,290 520,330 600,300L600,600L0,600Z" fill="#d9776a" opacity=".7"/><path d="M0,440C140,380 300,440 600,380L600,600L0,600Z" fill="#8f4d5e" opacity=".75"/>`,
  },
  {
    // cafe
    sky: ['#7a4f3a', '#a8714d', '#5b3a2e'],
    light: '#ffcf9a',
    far: (s) =>
      '<rect x="24" y="60" width="150" height="250" rx="8" fill="#ffe6b8" opacity=".75"/><rect x="94" y="60" width="8" height="250" fill="#7a4f3a"/>' +
      '<path d="M440,0L440,90M540,0L540,130" stroke="#3c261e" stroke-width="5"/><path d="M400,140C400,100 480,100 480,140ZM500,180C500,140 580,140 580,180Z" fill="#2f1f1a"/>' +
      '<circle cx="440" cy="150" r="30" fill="#ffe2a0"/><circle cx="540" cy="190" r="30" fill="#ffe2a0"/><rect x="380" y="300" width="220" height="14" fill="#3c261e"/>' +
      bokeh(s, 14, ['#ffd28a', '#ffb870', '#fff0cf'], 120, 560),
  },
  {
    // seaside
    sky: ['#7cc7ee', '#bfe6f7', '#fdf3dc'],
    light: '#fff2d8',
    far: (s) =>
      `<g fill="#fff" opacity=".85"><ellipse cx="${at(s, 1, 60, 240)}" cy="110" rx="90" ry="26"/><ellipse cx="${at(s, 2, 380, 560)}" cy="170" rx="80" ry="22"/></g>` +
      '<rect y="290" width="600" height="140" fill="#3f9fc6"/><path d="M0,400C150,380 300,420 600,390L600,600L0,600Z" fill="#f6dfb4"/><path d="M0,398C150,378 300,418 600,388" fill="none" stroke="#fff" stroke-width="14" opacity=".9"/>' +
      '<path d="M0,330L240,330M330,350L600,350" stroke="#9fd7ea" stroke-width="6" opacity=".7"/>',
  },
  {
    // park
    sky: ['#d5edb4', '#a9d38d', '#6fa566'],
    light: '#fff8d8',
    far: (s) =>
      '<g fill="#5e9a5a"><circle cx="70" cy="180" r="130"/><circle cx="540" cy="150" r="140"/></g><g fill="#8cc276" opacity=".9"><circle cx="180" cy="90" r="90"/><circle cx="430" cy="70" r="80"/></g>' +
      '<path d="M0,420C200,380 400,400 600,430L600,600L0,600Z" fill="#b9dc86"/>' +
      bokeh(s, 16, ['#f8ffd0', '#e6f7a8', '#fff'], 20, 420, 30),
  },
  {
    // city at night
    sky: ['#1d2350', '#4b3b7a', '#b0628a'],
    light: '#ffc9b0',
    far: (s) =>
      times(
        7,
        (i) =>
          `<rect x="${i * 90 - 20}" y="${at(s, i, 150, 330)}" width="84" height="460" fill="${i % 2 ? '#1a1c40' : '#272a58'}"/>`,
      ) + bokeh(s, 24, ['#ffd27a', '#ff8fa8', '#8fd0ff', '#fff0c0'], 220, 560, 26),
  },
  {
    // room with plants
    sky: ['#fbeee0', '#f4dcc6', '#e2bd9f'],
    light: '#fff4e2',
    far: (s) =>
      `<path d="M330,0L600,0L600,330L420,390Z" fill="#fffaf0" opacity=".8"/><rect x="${at(s, 1, 40, 90)}" y="70" width="120" height="150" fill="#fff"/><rect x="${at(s, 1, 40, 90) + 14}" y="84" width="92" height="122" fill="#f0a184"/>` +
      [-70, -38, -8, 24, 56].map((a, i) => leaf(540, 480, a, 1.35, i % 2 ? '#5f9271' : '#7cae86')).join('') +
      [-50, -14, 26, 60].map((a, i) => leaf(40, 540, a, 1.2, i % 2 ? '#4f8365' : '#74a67e')).join('') +
      '<path d="M490,470L590,470L576,600L504,600Z" fill="#d77f5c"/>',
  },
  {
    // cherry blossom
    sky: ['#bfe0f5', '#fbe3ea', '#f9c6d3'],
    light: '#ffe3ea',
    far: (s) =>
      '<path d="M600,40C480,90 420,80 330,30M0,170C90,150 130,110 180,40" fill="none" stroke="#8a5a55" stroke-width="14"/>' +
      bokeh(s, 28, ['#ffb5c8', '#ffd6e0', '#ff9db6', '#fff'], 0, 330, 44),
  },
  {
    // plain wall with soft light
    sky: ['#ffd9c2', '#ffb99b', '#f08f78'],
    light: '#fff0e0',
    far: () =>
      '<circle cx="190" cy="170" r="220" fill="#fff" opacity=".32"/><circle cx="480" cy="470" r="190" fill="#e8705f" opacity=".35"/>',
  },
  {
    // bookshop
    sky: ['#e7cfae', '#caa47c', '#8f6a4c'],
    light: '#ffe4b8',
    far: (s) =>
      times(5, (colour) => {
        const books = times(9, (i) => {
          const place = i * 5 + ((colour + i * 2 + s) % 5)
          const h = at(s, place, 90, 130)
          return `M${(place % 15) * 40},${Math.floor(place / 15) * 165 + 150}v-${h}h35v${h}z`
        })
        return `<path d="${books}" fill="${['#c8553d', '#e9b872', '#588b8b', '#f2e3c9', '#7a5980'][colour]}"/>`
      }) + '<path d="M0,158L600,158M0,323L600,323M0,488L600,488" stroke="#5f4331" stroke-width="16"/>',
  },
  {
    // blue studio
    sky: ['#cfe3ff', '#a9c4f2', '#8aa2dd'],
    light: '#f0f5ff',
    far: () =>
      '<circle cx="420" cy="150" r="210" fill="#fff" opacity=".4"/><circle cx="110" cy="480" r="190" fill="#7d8fd6" opacity=".4"/>',
  },
]
