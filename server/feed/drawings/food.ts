import { pick } from '../../people/random'
import { at, circle, ellipse, line, type Motif, path, soft, times } from './parts'

const CLOTHS = [
  ['#c98f5f', '#b97d4e'],
  ['#e9d9c3', '#dcc6a9'],
  ['#6f8f86', '#638279'],
  ['#8a5a44', '#7a4d39'],
] as const

/** A table from above, with the shadow of what stands on it. */
function table(seed: number, x = 300, y = 310, r = 210): string {
  const [light, dark] = pick(CLOTHS, seed, 301)
  return (
    `<defs>${soft('shadow', 16)}</defs><rect width="600" height="600" fill="${light}"/>` +
    times(
      6,
      (i) => `<rect y="${i * 100}" width="600" height="${i % 2 ? 4 : 50}" fill="${dark}" opacity=".5"/>`,
    ) +
    ellipse(x + 12, y + 26, r, r, '#3a2113', 'opacity=".45" filter="url(#shadow)"')
  )
}

const bowl = (outside: string, inside: string) =>
  circle(300, 300, 212, outside) + circle(300, 300, 190, '#fffaf2') + circle(300, 300, 176, inside)

const chopsticks = line('M470,40L585,420M505,30L600,390', '#5d2f1c', 11)

const leaf = (x: number, y: number, turn: number) =>
  `<path transform="translate(${x} ${y}) rotate(${turn})" d="M0,0C-24,-26 -20,-66 0,-88C20,-66 24,-26 0,0Z" fill="#4f9a4a"/>`

const noodles: Motif = (seed) =>
  table(seed) +
  bowl(pick(['#2f4f6f', '#b5443a', '#3f6b55'], seed, 302), '#d9763a') +
  times(16, (i) =>
    line(
      `M${150 + i * 9},${250 + ((i * 37) % 60)}C${210 + i * 8},${180 + ((i * 53) % 70)} ${270 + i * 6},${390 - ((i * 31) % 60)} ${330 + i * 7},${310 + ((i * 41) % 70)}`,
      i % 3 ? '#ffe3a1' : '#f6cd7d',
      11,
    ),
  ) +
  ellipse(382, 232, 58, 48, '#fffdf5') +
  circle(386, 234, 24, '#ff9d2e') +
  leaf(210, 400, -40) +
  leaf(236, 412, -8) +
  leaf(266, 410, 24) +
  times(12, (i) => circle(at(seed, i, 180, 420), at(seed, i + 20, 180, 420), 6, '#7cc15a')) +
  chopsticks

const coffee: Motif = (seed) =>
  table(seed, 300, 320, 200) +
  circle(300, 310, 200, '#f4eee6') +
  circle(300, 310, 150, '#fff') +
  path('M430,270C520,250 520,370 430,350L430,325C480,330 480,290 430,296Z', '#fff') +
  circle(300, 310, 132, '#8a4f2a') +
  circle(300, 310, 122, '#b87440') +
  path(
    'M300,395C210,330 200,270 240,248C270,232 294,250 300,272C306,250 330,232 360,248C400,270 390,330 300,395Z',
    '#fff1dc',
  ) +
  line('M262,282C280,272 292,290 300,300C308,290 320,272 338,282', '#d9a06a', 7) +
  `<g transform="rotate(${at(seed, 3, -20, 20)} 110 120)">${circle(112, 118, 62, '#d08a45')}${times(7, (i) => circle(76 + ((i * 29) % 74), 84 + ((i * 41) % 70), 8, '#5a2f1a'))}</g>`

const cake: Motif = (seed) => {
  const cream = pick(['#fff4e8', '#ffe0e6', '#f3e6ff'], seed, 303)
  return (
    `<defs>${soft('shadow', 14)}</defs><rect width="600" height="600" fill="${pick(['#f7c9b6', '#bfe0d6', '#f9dfa6'], seed, 304)}"/><rect y="430" width="600" height="170" fill="#fff" opacity=".35"/>` +
    ellipse(300, 470, 230, 44, '#7a4a3a', 'opacity=".3" filter="url(#shadow)"') +
    ellipse(300, 456, 232, 44, '#fff') +
    path('M130,250L430,200L480,270L480,440L150,450Z', '#f3c88b') +
    path('M130,300L480,322L480,356L140,340Z', cream) +
    path('M130,232C230,200 350,180 430,184L486,262C400,290 230,300 134,296Z', cream) +
    times(5, (i) => circle(170 + i * 68, 296 + (i % 2) * 8, 22, cream)) +
    path('M250,206C226,150 262,116 300,120C340,118 368,152 344,204C316,236 276,236 250,206Z', '#e8383d') +
    path('M264,126L300,104L338,124L310,136L300,122L288,136Z', '#5aa64b') +
    times(9, (i) => ellipse(268 + (i % 3) * 30, 150 + Math.floor(i / 3) * 22, 3, 5, '#ffd9a0'))
  )
}

const milkTea: Motif = (seed) => {
  const [tea, wall] = pick(
    [
      ['#d9a679', '#ffd0bd'],
      ['#b5cf8f', '#e4f0d0'],
      ['#e7a3b5', '#ffe4ea'],
    ] as const,
    seed,
    305,
  )
  return (
    `<defs>${soft('shadow', 16)}</defs><rect width="600" height="600" fill="${wall}"/>${circle(460, 140, 190, '#fff', 'opacity=".4"')}<rect y="470" width="600" height="130" fill="#fff" opacity=".5"/>` +
    ellipse(316, 520, 150, 28, '#6b4433', 'opacity=".4" filter="url(#shadow)"') +
    line('M350,30L318,250', '#ff7a59', 22) +
    path('M186,170L414,170L384,520L216,520Z', tea) +
    path('M186,170L414,170L408,240C350,262 250,222 192,244Z', '#fffaf3') +
    times(26, (i) =>
      circle(
        238 + ((i * 47) % 126),
        506 - Math.floor(i / 6) * 25 - ((i * 13) % 9),
        13,
        i % 4 ? '#3a1f18' : '#54302a',
      ),
    ) +
    path('M200,190L226,190L236,500L222,500Z', '#fff', 'opacity=".35"') +
    `<rect x="172" y="148" width="256" height="30" rx="12" fill="#fff"/>`
  )
}

const hotpot: Motif = (seed) =>
  table(seed) +
  circle(300, 300, 220, '#6b6f76') +
  circle(300, 300, 200, '#c7352a') +
  path('M300,100A200,200 0 0 0 300,500A100,100 0 0 0 300,300A100,100 0 0 1 300,100Z', '#fbe7bd') +
  line('M300,100A100,100 0 0 0 300,300A100,100 0 0 1 300,500', '#6b6f76', 10) +
  times(22, (i) =>
    circle(
      at(seed, i, 340, 460),
      at(seed, i + 30, 200, 400),
      at(seed, i + 60, 4, 12),
      i % 2 ? '#8e1a16' : '#ff7b3d',
    ),
  ) +
  times(8, (i) =>
    ellipse(at(seed, i + 90, 150, 260), at(seed, i + 100, 230, 400), 22, 13, i % 2 ? '#fff' : '#8cc06a'),
  ) +
  chopsticks

const dumplings: Motif = (seed) =>
  table(seed) +
  circle(300, 300, 218, '#b9874f') +
  circle(300, 300, 196, '#e6c18a') +
  times(7, (i) => `<rect x="110" y="${128 + i * 54}" width="380" height="6" fill="#c79a5f"/>`) +
  [
    [300, 300],
    [300, 170],
    [412, 235],
    [412, 365],
    [300, 430],
    [188, 365],
    [188, 235],
  ]
    .map(
      ([x, y]) =>
        circle(x!, y! + 6, 58, '#b88d57', 'opacity=".5"') +
        circle(x!, y!, 56, '#fffaf0') +
        times(8, (i) => {
          const angle = (i * Math.PI) / 4
          return line(
            `M${x! + 12 * Math.cos(angle)},${y! + 12 * Math.sin(angle)}L${x! + 44 * Math.cos(angle + 0.4)},${y! + 44 * Math.sin(angle + 0.4)}`,
            '#e9d9bf',
            5,
          )
        }) +
        circle(x!, y!, 9, '#e6cfa9'),
    )
    .join('')

const skewers: Motif = (seed) =>
  `<rect width="600" height="600" fill="#2e2624"/>` +
  times(12, (i) => `<rect y="${i * 52}" width="600" height="12" fill="#4a3c37"/>`) +
  times(30, (i) =>
    circle(
      at(seed, i, 0, 600),
      at(seed, i + 40, 0, 600),
      at(seed, i + 80, 6, 18),
      i % 2 ? '#ff6a2b' : '#ffb347',
      'opacity=".35"',
    ),
  ) +
  times(4, (row) => {
    const y = 110 + row * 125
    return (
      line(`M20,${y + 20}L590,${y - 20}`, '#d9b98a', 9) +
      times(6, (i) => {
        const [x, colour] = [
          80 + i * 78,
          row % 2 && i % 2 ? '#5f9a3c' : ['#a8502c', '#c4693a', '#e0a04a'][(i + row) % 3]!,
        ]
        return `<rect x="${x}" y="${y - 26 - i * 5}" width="66" height="58" rx="16" fill="${colour}"/><rect x="${x + 8}" y="${y - 18 - i * 5}" width="46" height="10" rx="5" fill="#fff" opacity=".25"/>`
      })
    )
  }) +
  times(40, (i) => circle(at(seed, i + 120, 60, 560), at(seed, i + 170, 70, 520), 3, '#f7d27a'))

const watermelon: Motif = (seed) =>
  table(seed, 300, 320, 220) +
  circle(300, 310, 224, '#fff') +
  [0, 120, 240]
    .map(
      (turn) =>
        `<g transform="rotate(${turn + at(seed, 1, 0, 60)} 300 310)"><path d="M300,300L180,130A208,208 0 0 1 420,130Z" fill="#3f9a4d"/><path d="M300,296L190,144A190,190 0 0 1 410,144Z" fill="#f2f7d6"/><path d="M300,292L200,158A176,176 0 0 1 400,158Z" fill="#f0474a"/>${[
          [262, 178],
          [300, 170],
          [338, 178],
          [282, 214],
          [318, 214],
          [300, 246],
        ]
          .map(([x, y]) => ellipse(x!, y!, 5, 8, '#2c1a1a'))
          .join('')}</g>`,
    )
    .join('')

const breakfast: Motif = (seed) =>
  table(seed, 300, 320, 220) +
  circle(300, 310, 226, '#fff') +
  circle(300, 310, 178, '#faf5ee') +
  path(
    'M150,300C130,250 160,200 220,210L330,222C350,260 350,330 320,390L190,400C150,390 160,340 150,300Z',
    '#c98542',
  ) +
  path(
    'M172,300C156,262 180,228 226,232L318,244C330,270 328,330 304,370L200,378C172,370 180,336 172,300Z',
    '#f6d79b',
  ) +
  path('M330,250C360,190 440,200 452,260C480,300 452,372 400,368C350,386 306,330 330,250Z', '#fffefa') +
  circle(396, 288, 36, '#ffb02e') +
  circle(386, 276, 10, '#fff', 'opacity=".6"') +
  [
    [250, 440],
    [296, 452],
    [342, 438],
  ]
    .map(([x, y]) => circle(x!, y!, 24, '#e5433c') + circle(x! - 7, y! - 8, 6, '#fff', 'opacity=".6"'))
    .join('') +
  leaf(400, 446, 60)

export const food = { noodles, coffee, cake, milkTea, hotpot, dumplings, skewers, watermelon, breakfast }
