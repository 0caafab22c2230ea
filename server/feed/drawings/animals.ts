import { pick } from '../../people/random'
import { SCENES } from '../../people/portrait/scenes'
import { at, circle, ellipse, line, type Motif, path, sky, soft, times } from './parts'

const room = (seed: number, scene: number) => {
  const { sky: colours, far } = SCENES[scene]!
  return (
    sky(...colours) +
    `<defs>${soft('far', 5)}${soft('shadow', 14)}</defs><g filter="url(#far)">${far(seed)}</g>`
  )
}

const eyes = (x: number, y: number, apart: number, r: number, colour: string) =>
  [-apart, apart]
    .map(
      (dx) =>
        circle(x + dx, y, r, colour) +
        ellipse(x + dx, y, r * 0.45, r * 0.8, '#1d1613') +
        circle(x + dx + r * 0.25, y - r * 0.35, r * 0.25, '#fff'),
    )
    .join('')

const cat: Motif = (seed) => {
  const [fur, stripe, chest] = pick(
    [
      ['#f0a04b', '#cf7a2c', '#fff1dc'],
      ['#8d929b', '#6b7079', '#eef0f3'],
      ['#fff6ea', '#e8cfae', '#ffffff'],
      ['#3d3a40', '#2c2a2f', '#f5f2ef'],
    ] as const,
    seed,
    310,
  )
  const whiskers = 'M215,300L130,285M215,316L128,322M385,300L470,285M385,316L472,322'
  return (
    room(seed, pick([5, 7, 9], seed, 311)) +
    ellipse(300, 578, 210, 30, '#4b2e24', 'opacity=".4" filter="url(#shadow)"') +
    line('M420,560C520,560 540,450 500,390', fur, 42) +
    path('M180,600C160,470 210,370 300,370C390,370 440,470 420,600Z', fur) +
    path('M250,600C240,480 262,410 300,410C338,410 360,480 350,600Z', chest) +
    path('M176,210L186,92L262,160ZM424,210L414,92L338,160Z', fur) +
    path('M194,186L198,122L242,160ZM406,186L402,122L358,160Z', '#f5a9a0') +
    ellipse(300, 264, 142, 122, fur) +
    line('M300,146L300,190M268,152L272,186M332,152L328,186M166,262L200,266M434,262L400,266', stripe, 13) +
    ellipse(300, 316, 58, 42, chest) +
    eyes(300, 258, 58, 27, pick(['#9fd37a', '#f3c14b', '#7fc4e8'], seed, 312)) +
    path('M284,294L316,294L300,312Z', '#e5786d') +
    line('M300,312C300,332 272,336 266,322M300,312C300,332 328,336 334,322', '#6b4038', 5) +
    line(whiskers, '#fff', 3, 'opacity=".85"')
  )
}

const dog: Motif = (seed) => {
  const [fur, ear] = pick(
    [
      ['#e8b26a', '#c4853e'],
      ['#fff7ec', '#d9a66c'],
      ['#6a4a3a', '#4d3328'],
    ] as const,
    seed,
    313,
  )
  return (
    room(seed, pick([3, 2, 0], seed, 314)) +
    ellipse(300, 584, 220, 26, '#3f4a24', 'opacity=".4" filter="url(#shadow)"') +
    path('M170,600C150,470 210,390 300,390C390,390 450,470 430,600Z', fur) +
    ellipse(300, 262, 138, 136, fur) +
    path(
      'M176,170C110,170 96,290 130,350C170,350 190,270 204,206ZM424,170C490,170 504,290 470,350C430,350 410,270 396,206Z',
      ear,
    ) +
    ellipse(300, 322, 72, 58, '#fffaf3') +
    eyes(300, 246, 52, 19, '#4a2d1e') +
    ellipse(300, 296, 24, 17, '#2b1c18') +
    line('M300,312L300,330M300,330C284,348 262,344 256,332M300,330C316,348 338,344 344,332', '#4d342a', 5) +
    path('M282,344C282,392 318,392 318,344Z', '#f2777a') +
    line('M206,420C260,450 340,450 394,420', pick(['#ff6b5e', '#3f9fd6', '#58a860'], seed, 315), 22) +
    circle(300, 452, 15, '#ffd25a')
  )
}

const rabbit: Motif = (seed) =>
  room(seed, pick([6, 3, 7], seed, 316)) +
  ellipse(300, 584, 190, 24, '#54402f', 'opacity=".35" filter="url(#shadow)"') +
  path('M190,600C170,470 220,400 300,400C380,400 430,470 410,600Z', '#fffdfa') +
  [
    [-12, 240],
    [12, 360],
  ]
    .map(
      ([turn, x]) =>
        `<g transform="rotate(${turn} ${x} 210)">${ellipse(x!, 120, 36, 108, '#fffdfa')}${ellipse(x!, 128, 18, 80, '#ffc4c9')}</g>`,
    )
    .join('') +
  ellipse(300, 300, 126, 116, '#fffdfa') +
  circle(226, 330, 22, '#ffd0d2') +
  circle(374, 330, 22, '#ffd0d2') +
  eyes(300, 288, 50, 17, '#5a2f38') +
  path('M288,314L312,314L300,328Z', '#ee8a92') +
  line('M300,328C298,344 282,346 276,338M300,328C302,344 318,346 324,338', '#a6807a', 4)

const dolphin: Motif = (seed) =>
  sky('#9fe0f2', '#3fa6cf', '#14618f') +
  times(9, (i) =>
    line(`M${at(seed, i, -40, 560)},${60 + i * 62}q40,-16 80,0t80,0`, '#dff6ff', 7, 'opacity=".45"'),
  ) +
  `<g transform="translate(${at(seed, 20, -20, 40)} ${at(seed, 21, -20, 30)}) rotate(-14 300 300)">` +
  path(
    'M90,330C150,190 340,170 470,270C500,280 530,286 548,300C520,322 490,322 462,316C360,380 200,390 90,330Z',
    '#4b7fa8',
  ) +
  path('M130,340C240,372 380,356 462,316C380,330 250,330 130,340Z', '#e8f4f9') +
  path(
    'M286,204C300,150 340,128 372,132C350,166 346,190 352,216ZM90,330C50,300 24,296 4,306C20,326 30,338 60,342C40,360 34,380 40,396C66,388 92,362 100,336Z',
    '#3d6d94',
  ) +
  circle(446, 276, 9, '#172a38') +
  '</g>' +
  times(16, (i) =>
    circle(
      at(seed, i + 30, 40, 560),
      at(seed, i + 60, 30, 560),
      at(seed, i + 90, 4, 13),
      '#fff',
      'opacity=".5"',
    ),
  )

const duck: Motif = (seed) =>
  sky('#cfeaf0', '#8cc9d6', '#4f9fb4') +
  times(12, (i) =>
    line(`M${at(seed, i, -60, 560)},${200 + i * 34}q34,-12 68,0t68,0`, '#e9fbff', 6, 'opacity=".5"'),
  ) +
  [
    [200, 300, 1],
    [420, 400, 0.6],
    [330, 470, 0.5],
  ]
    .map(
      ([x, y, size]) =>
        `<g transform="translate(${x} ${y}) scale(${size})">${ellipse(10, 96, 150, 18, '#2c7488', 'opacity=".4"')}${path('M-130,0C-150,-40 -120,-60 -90,-40C-30,-30 20,-30 60,-40C120,-30 140,30 110,70C60,110 -70,110 -110,60C-130,40 -130,20 -130,0Z', '#ffd34f')}${path('M-70,10C-20,-10 40,0 60,30C20,70 -50,60 -70,10Z', '#f0b52c')}${circle(92, -84, 62, '#ffd34f')}${path('M140,-96C190,-96 196,-66 150,-58Z', '#ff8a3c')}${circle(106, -100, 9, '#2b1c18')}</g>`,
    )
    .join('')

export const animals = { cat, dog, rabbit, dolphin, duck }
