// Makes the animations of the gifts: node scripts/gifts/effects.mjs
import { readdirSync, writeFileSync } from 'node:fs'
import { drawing } from './drawings.mjs'
import { FPS, framesOf, HEIGHT, WIDTH } from './stage.mjs'
import stars from './stars.mjs'
import { writeMovie } from './svga.mjs'

async function make(path, { seconds, sprites, width = WIDTH, height = HEIGHT }) {
  const frames = Math.round(seconds * FPS)
  const names = new Set(sprites.map(({ image }) => image))
  const images = Object.fromEntries(
    await Promise.all(Array.from(names, async (name) => [name, await drawing(name)])),
  )
  const drawn = sprites.map((one) => ({ image: one.image, frames: framesOf(one, frames) }))
  const movie = writeMovie({ width, height, fps: FPS, frames, images, sprites: drawn })
  writeFileSync(path, movie)
  console.log(`${path}: ${frames} frames, ${sprites.length} sprites, ${Math.round(movie.length / 1024)} kB`)
}

for (const file of readdirSync(new URL('./effects/', import.meta.url))) {
  const effect = (await import(`./effects/${file}`)).default
  await make(`server/gifts/effects/${file.replace('.mjs', '.svga')}`, effect)
}
await make('app/assets/res/image/friend/on_tv.svga', stars)
