import { pick } from '../../people/random'
import { SCENES } from '../../people/portrait/scenes'
import { at, circle, ellipse, line, type Motif, path, sky, soft, times } from './parts'

/** The background of a portrait, without a person. */
const place =
  (scene: number): Motif =>
  (seed) => {
    const { sky: colours, far } = SCENES[scene]!
    return sky(...colours) + far(seed)
  }

const cloud = (x: number, y: number, size: number, colour = '#fff') =>
  `<g transform="translate(${x} ${y}) scale(${size})" fill="${colour}"><circle r="44"/><circle cx="52" cy="-22" r="56"/><circle cx="112" cy="0" r="42"/><rect x="-44" y="0" width="198" height="42" rx="21"/></g>`

const ridge = (seed: number, y: number, height: number, colour: string, purpose: number) => {
  const tops = Array.from({ length: 7 }, (_, i) => `L${i * 100},${y - at(seed, purpose + i, 0, height)}`)
  return path(`M0,600L0,${y}${tops.join('')}L600,${y}L600,600Z`, colour)
}

const sea: Motif = (seed) => {
  const sun = at(seed, 1, 180, 420)
  return (
    sky(
      ...pick(
        [
          ['#ff8a6b', '#ffb97d', '#ffe6b0'],
          ['#7a6ac8', '#ef8fa5', '#ffd0a0'],
        ],
        seed,
        320,
      ),
    ) +
    circle(sun, 320, 74, '#fff4d2') +
    '<rect y="330" width="600" height="270" fill="#3f6f98"/>' +
    times(14, (i) =>
      ellipse(
        sun + at(seed, i + 5, -12, 12),
        344 + i * 18,
        90 - i * 4 + at(seed, i + 25, 0, 30),
        4,
        '#ffe3b0',
        'opacity=".75"',
      ),
    ) +
    times(10, (i) => line(`M${at(seed, i + 50, 0, 520)},${350 + i * 25}h70`, '#8fb6d0', 3, 'opacity=".5"')) +
    path(`M${sun + 90},322l70,0l-14,22l-44,0ZM${sun + 124},318l0,-64l40,60Z`, '#4a2f3d')
  )
}

const stars: Motif = (seed) =>
  sky('#0d1338', '#27306e', '#6a5aa0') +
  `<defs>${soft('glow', 18)}</defs>` +
  path(
    'M-50,420C120,260 330,240 660,20L660,120C420,260 260,360 -50,520Z',
    '#b9a6ff',
    'opacity=".22" filter="url(#glow)"',
  ) +
  times(90, (i) =>
    circle(
      at(seed, i, 0, 600),
      at(seed, i + 100, 0, 430),
      at(seed, i + 200, 1, 4),
      '#fff',
      `opacity="${0.4 + (i % 6) / 10}"`,
    ),
  ) +
  circle(at(seed, 1, 110, 480), 120, 44, '#fff2c4') +
  ridge(seed, 470, 110, '#1b2250', 400) +
  ridge(seed, 540, 70, '#0f1434', 420)

const clouds: Motif = (seed) =>
  sky('#4fa3e3', '#9fd2f5', '#e6f6ff') +
  times(5, (i) => cloud(at(seed, i, -20, 470), 90 + i * 105, 0.7 + at(seed, i + 10, 0, 9) / 10)) +
  line(`M40,${at(seed, 30, 60, 160)}L560,${at(seed, 31, 20, 90)}`, '#fff', 8, 'opacity=".7"')

const rainbow: Motif = (seed) =>
  sky('#7fb9dd', '#cfe6ee', '#f6f3dd') +
  ['#ff6b61', '#ffa64d', '#ffe066', '#7ccf7a', '#5fb3f0', '#9a86e8']
    .map(
      (colour, i) =>
        `<circle cx="300" cy="470" r="${300 - i * 18}" fill="none" stroke="${colour}" stroke-width="18" opacity=".7"/>`,
    )
    .join('') +
  cloud(20, 420, 1) +
  cloud(420, 430, 1) +
  ridge(seed, 510, 50, '#79b07a', 430) +
  ridge(seed, 560, 40, '#4f8d5f', 440)

const rain: Motif = (seed) =>
  sky('#39465f', '#5c6b85', '#8796a8') +
  `<defs>${soft('far', 12)}</defs><g filter="url(#far)">${times(14, (i) => circle(at(seed, i, 0, 600), at(seed, i + 20, 260, 560), at(seed, i + 40, 18, 40), ['#ffcf7a', '#ff8f6b', '#9fd0ff'][i % 3]!, 'opacity=".7"'))}</g>` +
  times(70, (i) => {
    const [x, y, r] = [at(seed, i + 60, 0, 600), at(seed, i + 140, 0, 600), at(seed, i + 220, 3, 11)]
    return ellipse(x, y, r, r * 1.3, '#e8f2fa', 'opacity=".55"') + circle(x - r / 3, y - r / 2, r / 4, '#fff')
  }) +
  times(7, (i) =>
    line(
      `M${at(seed, i + 300, 20, 580)},${at(seed, i + 310, 0, 300)}v${at(seed, i + 320, 60, 200)}`,
      '#e8f2fa',
      5,
      'opacity=".35"',
    ),
  )

const snow: Motif = (seed) =>
  sky('#86aede', '#c9dcf2', '#fdeee2') +
  ridge(seed, 380, 220, '#a9bddb', 450) +
  path('M120,420L300,130L480,420Z', '#7d97bf') +
  path('M300,130L232,240L270,226L296,262L330,224L366,240Z', '#fff') +
  path('M0,430C150,390 400,450 600,400L600,600L0,600Z', '#f4f8fd') +
  times(9, (i) => {
    const [x, y] = [30 + i * 66, 450 + at(seed, i, 0, 60)]
    return path(`M${x},${y - 80}l26,50h-12l20,36h-68l20,-36h-12Z`, i % 2 ? '#3f6f66' : '#4f8278')
  }) +
  times(60, (i) =>
    circle(
      at(seed, i + 20, 0, 600),
      at(seed, i + 90, 0, 600),
      at(seed, i + 160, 2, 6),
      '#fff',
      'opacity=".85"',
    ),
  )

const aurora: Motif = (seed) =>
  sky('#061a33', '#0e3550', '#17506a') +
  `<defs>${soft('glow', 20)}</defs>` +
  times(4, (i) =>
    line(
      `M${-40 + i * 40},${330 - i * 40}C140,${120 + at(seed, i, 0, 90)} 320,${380 - i * 40} 660,${90 + i * 40}`,
      ['#5ff0b0', '#8af5c9', '#9a8cff', '#5fe0d0'][i]!,
      52 - i * 8,
      'opacity=".45" filter="url(#glow)"',
    ),
  ) +
  times(50, (i) => circle(at(seed, i + 10, 0, 600), at(seed, i + 80, 0, 380), 2, '#fff', 'opacity=".8"')) +
  ridge(seed, 470, 90, '#0b2338', 460) +
  '<rect y="500" width="600" height="100" fill="#123f55"/>'

const lake: Motif = (seed) =>
  sky('#f9d7b8', '#f6e8cf', '#cfe3df') +
  ridge(seed, 330, 150, '#8fb3b5', 470) +
  ridge(seed, 350, 90, '#5f8f8c', 480) +
  '<rect y="340" width="600" height="260" fill="#9cc7c6"/>' +
  times(12, (i) =>
    line(
      `M${at(seed, i, 0, 480)},${370 + i * 18}h${at(seed, i + 20, 40, 140)}`,
      '#e6f4ef',
      4,
      'opacity=".6"',
    ),
  ) +
  path('M190,470C250,500 350,500 420,468L396,510C350,524 262,524 216,510Z', '#7a4a33') +
  line('M300,474L300,400M300,420L360,520', '#5b3626', 8) +
  circle(300, 392, 18, '#3d2b26')

const road: Motif = (seed) =>
  sky('#5f9fd6', '#f7c48a', '#f9e3bd') +
  circle(300, 300, 54, '#fff1c4') +
  ridge(seed, 330, 110, '#b9795a', 490) +
  '<rect y="328" width="600" height="272" fill="#d9a76a"/>' +
  path('M286,328L314,328L520,600L80,600Z', '#5a5557') +
  times(5, (i) =>
    path(`M${300 - 2 - i * 2},${350 + i * i * 14}h${4 + i * 4}l${i},${14 + i * 8}h-${4 + i * 6}Z`, '#fff3d6'),
  )

const flowers: Motif = (seed) => {
  const petal = pick(['#ff8fa3', '#ffd35c', '#b59af0', '#ff9a6b'], seed, 321)
  return (
    sky('#bfe6f5', '#e8f7e2', '#8ec57a') +
    times(26, (i) => {
      const [x, y, r] = [at(seed, i, 0, 600), 230 + i * 14, 12 + i]
      return (
        line(`M${x},${y}v${r * 4}`, '#4c8f4a', 3 + i / 6) +
        times(
          6,
          (p) =>
            `<ellipse cx="${x}" cy="${y - r * 0.8}" rx="${r * 0.5}" ry="${r * 0.8}" fill="${petal}" transform="rotate(${p * 60} ${x} ${y})"/>`,
        ) +
        circle(x, y, r * 0.42, '#fff3c0')
      )
    })
  )
}

export const outdoors = {
  hills: place(0),
  cafe: place(1),
  beach: place(2),
  park: place(3),
  night: place(4),
  home: place(5),
  blossom: place(6),
  books: place(8),
  sea,
  stars,
  clouds,
  rainbow,
  rain,
  snow,
  aurora,
  lake,
  road,
  flowers,
}
