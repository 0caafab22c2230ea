import sharp from 'sharp'

const fade = (id, stops) =>
  `<radialGradient id="${id}">${stops
    .map(
      ([offset, colour, opacity]) =>
        `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    .join('')}</radialGradient>`

const glow = (inner, outer) =>
  `<defs>${fade('g', [
    [0, '#fff', 0.95],
    [0.2, inner, 0.8],
    [0.45, inner, 0.42],
    [0.7, outer, 0.13],
    [0.87, outer, 0.03],
    [1, outer, 0],
  ])}</defs><circle cx="50" cy="50" r="50" fill="url(#g)"/>`

/** A wheel of light rays, brightest in the middle. */
function rays(colour, count) {
  const part = (Math.PI * 2) / count
  const point = (angle) => `${50 + 60 * Math.cos(angle)} ${50 + 60 * Math.sin(angle)}`
  const wedges = Array.from({ length: count }, (_, index) => {
    const width = part * (index % 2 ? 0.22 : 0.36)
    return `M50 50L${point(index * part - width / 2)}L${point(index * part + width / 2)}Z`
  })
  const stops = [
    [0, colour, 0.9],
    [0.35, colour, 0.5],
    [1, colour, 0],
  ]
  return `<defs>${fade('r', stops).replace('id="r"', 'id="r" gradientUnits="userSpaceOnUse" cx="50" cy="50" r="50"')}</defs><path d="${wedges.join('')}" fill="url(#r)"/>`
}

const HEART =
  'M50 90C20 66 6 50 6 31 6 17 17 8 29 8c9 0 17 5 21 13 4-8 12-13 21-13 12 0 23 9 23 23 0 19-14 35-44 59Z'

const heart = (light, dark) =>
  `<defs><linearGradient id="h" x2="0.5" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs>
  <path d="${HEART}" fill="url(#h)"/><ellipse cx="28" cy="28" rx="9" ry="6" transform="rotate(-38 28 28)" fill="#fff" opacity=".65"/>`

const petal = (light, dark) =>
  `<defs><linearGradient id="p" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs>
  <path d="M50 4C78 20 92 50 74 80 66 92 58 96 50 92 42 96 34 92 26 80 8 50 22 20 50 4Z" fill="url(#p)"/>
  <path d="M50 22C54 44 54 64 50 88" stroke="#fff" stroke-width="3" stroke-linecap="round" fill="none" opacity=".45"/>`

const paper = (colour) => `<rect x="26" y="10" width="48" height="80" rx="8" fill="${colour}"/>`

const sparkle = (colour) =>
  `<path d="M50 2C54 34 66 46 98 50 66 54 54 66 50 98 46 66 34 54 2 50 34 46 46 34 50 2Z" fill="${colour}"/>
  <circle cx="50" cy="50" r="13" fill="#fff"/>`

const STAR = 'M50 5 63 35 96 38 71 60 79 93 50 75 21 93 29 60 4 38 37 35Z'

const veil = (stops) =>
  `<defs><linearGradient id="v" x2="0" y2="1">${stops
    .map(
      ([offset, colour, opacity]) =>
        `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    .join('')}</linearGradient></defs><rect width="100" height="100" fill="url(#v)"/>`

/** Name -> drawing as SVG elements on a canvas of 100 × 100, and the width of its PNG file in pixels. */
const drawings = {
  glow_warm: [glow('#ffd37a', '#ff8a3c'), 128],
  glow_pink: [glow('#ff9fc0', '#ff4f8a'), 128],
  glow_gold: [glow('#fff0a8', '#ffb52e'), 128],
  glow_sky: [glow('#bfe6ff', '#57a8ff'), 128],
  flash: [glow('#ffffff', '#fff6d6'), 128],
  rays_gold: [rays('#ffdf7e', 16), 420],
  rays_white: [rays('#ffffff', 12), 360],
  ring: [
    `<defs>${fade('o', [
      [0.8, '#fff', 0],
      [0.92, '#fff', 0.9],
      [1, '#fff', 0],
    ])}</defs><circle cx="50" cy="50" r="50" fill="url(#o)"/>`,
    220,
  ],
  heart_red: [heart('#ff8a9d', '#f5274e'), 80],
  heart_pink: [heart('#ffc2dc', '#ff6fae'), 80],
  heart_peach: [heart('#ffd0a8', '#ff7d55'), 80],
  petal_rose: [petal('#ff9db0', '#e8355c'), 72],
  petal_pink: [petal('#ffe3ee', '#ff94b8'), 72],
  petal_cream: [petal('#fffaf0', '#ffd9a8'), 72],
  paper_red: [paper('#ff5f6d'), 40],
  paper_yellow: [paper('#ffc93c'), 40],
  paper_blue: [paper('#4fb4ff'), 40],
  paper_green: [paper('#4fd6a0'), 40],
  paper_violet: [paper('#a97bff'), 40],
  sparkle_gold: [sparkle('#ffd65c'), 72],
  sparkle_white: [sparkle('#ffffff'), 72],
  star: [
    `<path d="${STAR}" fill="#ffc83d" stroke="#ffc83d" stroke-width="6" stroke-linejoin="round"/><path d="M50 14 59 38 50 60 24 42 40 39Z" fill="#fff" opacity=".4"/>`,
    72,
  ],
  bubble: [
    `<circle cx="50" cy="50" r="44" fill="#fff" opacity=".28"/><circle cx="50" cy="50" r="44" fill="none" stroke="#fff" stroke-width="5" opacity=".85"/><ellipse cx="34" cy="32" rx="10" ry="7" transform="rotate(-40 34 32)" fill="#fff"/>`,
    72,
  ],
  cloud: [
    `<g fill="#fff"><circle cx="28" cy="58" r="17"/><circle cx="48" cy="46" r="23"/><circle cx="71" cy="56" r="18"/><rect x="14" y="56" width="72" height="19" rx="9.5"/></g>`,
    240,
  ],
  streak: [
    `<defs><linearGradient id="s"><stop stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient></defs><rect y="47" width="100" height="6" rx="3" fill="url(#s)"/>`,
    160,
  ],
  veil_night: [
    veil([
      [0, '#1c0f4a', 0.9],
      [0.55, '#4a1a6e', 0.82],
      [1, '#8a2a5e', 0.65],
    ]),
    32,
  ],
  veil_dusk: [
    veil([
      [0, '#3a5bd9', 0.75],
      [0.5, '#ff8fa3', 0.6],
      [1, '#ffc27a', 0.7],
    ]),
    32,
  ],
  box: [
    `<defs><linearGradient id="b" x2="0" y2="1"><stop stop-color="#ff8a5c"/><stop offset="1" stop-color="#f0485f"/></linearGradient></defs>
    <path d="M12 30h76v58a8 8 0 0 1-8 8H20a8 8 0 0 1-8-8Z" fill="url(#b)"/><path d="M12 30h76v9H12Z" fill="#b92a48" opacity=".45"/>
    <path d="M42 30h16v66H42Z" fill="#ffd35c"/><path d="M53 30h5v66h-5Z" fill="#f2ac2b" opacity=".6"/>
    <text x="27" y="78" font-family="sans-serif" font-weight="700" font-size="24" text-anchor="middle" fill="#fff" opacity=".9">?</text>
    <text x="73" y="78" font-family="sans-serif" font-weight="700" font-size="24" text-anchor="middle" fill="#fff" opacity=".9">?</text>`,
    340,
  ],
  lid: [
    `<defs><linearGradient id="l" x2="0" y2="1"><stop stop-color="#ffa277"/><stop offset="1" stop-color="#ff6b5e"/></linearGradient></defs>
    <path d="M50 62C30 66 18 54 22 42s20-8 28 12c8-20 24-24 28-12s-8 24-28 20Z" fill="none" stroke="#ffd35c" stroke-width="8"/>
    <rect x="5" y="60" width="90" height="24" rx="7" fill="url(#l)"/><rect x="41" y="60" width="18" height="24" fill="#ffd35c"/>
    <circle cx="50" cy="57" r="8" fill="#f5b730"/>`,
    340,
  ],
  // A placeholder: the app replaces it with the picture of the gift.
  gift: [
    `<rect x="16" y="42" width="68" height="50" rx="7" fill="#ff7d66"/><rect x="10" y="28" width="80" height="20" rx="6" fill="#ff9a7a"/>
    <rect x="43" y="28" width="14" height="64" fill="#ffd35c"/><path d="M50 28C34 30 24 20 30 12s18 2 20 16c2-14 14-24 20-16s-4 18-20 16Z" fill="none" stroke="#ffd35c" stroke-width="6"/>`,
    200,
  ],
}

/** A drawing as a PNG file. */
export async function drawing(name) {
  const [body, size] = drawings[name]
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" width="${size}" height="${size}">${body}</svg>`
  const isSoft = /^(glow|veil|flash)/.test(name)
  return sharp(Buffer.from(svg)).png({ palette: !isSoft, effort: 10 }).toBuffer()
}
