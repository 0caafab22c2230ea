// Makes the pictures of the gifts from an emoji set, which is only needed here:
//   npm install --no-save @iconify-json/fluent-emoji && node scripts/gifts/pictures.mjs
import { readFileSync } from 'node:fs'
import sharp from 'sharp'

/** Width and height in px: large enough for the effects. In the list of gifts, the pictures are only 56 px wide. */
const SIZE = 240

/** Name of the gift's picture -> name of the emoji. */
const drawings = {
  heart: 'red-heart',
  lollipop: 'lollipop',
  daisy: 'blossom',
  milk_tea: 'bubble-tea',
  rose: 'rose',
  doughnut: 'doughnut',
  kiss: 'kiss-mark',
  lucky_box: 'wrapped-gift',
  balloon: 'balloon',
  ice_cream: 'soft-ice-cream',
  love_letter: 'love-letter',
  sunflower: 'sunflower',
  cake: 'shortcake',
  bear: 'teddy-bear',
  lipstick: 'lipstick',
  heart_box: 'heart-with-ribbon',
  cheers: 'clinking-glasses',
  cupid: 'heart-with-arrow',
  bouquet: 'bouquet',
  champagne: 'bottle-with-popping-cork',
  star: 'glowing-star',
  unicorn: 'unicorn',
  slipper: 'high-heeled-shoe',
  star_box: 'crystal-ball',
  ring: 'ring',
  carousel: 'carousel-horse',
  ferris_wheel: 'ferris-wheel',
  race_car: 'racing-car',
  crown: 'crown',
  yacht: 'motor-boat',
  rocket: 'rocket',
  castle: 'castle',
}

/** Pictures that are mirrored: the rocket flies to the left in its effect, so it has to face that way. */
const turned = ['rocket']

const { icons } = JSON.parse(readFileSync('node_modules/@iconify-json/fluent-emoji/icons.json', 'utf8'))

for (const [picture, drawing] of Object.entries(drawings)) {
  const size = `viewBox="0 0 32 32" width="${2 * SIZE}" height="${2 * SIZE}"`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${icons[drawing].body}</svg>`
  // Cuts off the empty edges, so that all drawings get the same size.
  const drawn = await sharp(Buffer.from(svg)).trim().toBuffer()
  await sharp(drawn)
    .flop(turned.includes(picture))
    .resize(SIZE, SIZE, { fit: 'contain', background: 'transparent' })
    .webp({ quality: 88, effort: 6 })
    .toFile(`server/gifts/pictures/${picture}.webp`)
}
