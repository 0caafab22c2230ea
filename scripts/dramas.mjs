// Makes the episodes of the short dramas anew, from the drawings of the local server. Needs ffmpeg and a Chinese font:
//   node scripts/dramas.mjs [code ...]
import { mkdir } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import { createServer } from 'vite'
import { encode } from './encode.mjs'

const alias = { '@contract': fileURLToPath(new URL('../contract', import.meta.url)) }
const vite = await createServer({
  root: 'server',
  configFile: false,
  resolve: { alias },
  server: { middlewareMode: true },
})
const { playFrame, FRAMES, ...film } = await vite.ssrLoadModule('/drama/film.ts')
const { plays } = await vite.ssrLoadModule('/drama/plays.ts')
const size = { width: film.WIDTH, height: film.HEIGHT, framesPerSecond: film.FRAMES_PER_SECOND }

const chosen = process.argv.slice(2)
for (const play of plays) {
  if (chosen.length > 0 && !chosen.includes(play.code)) continue
  await mkdir(`server/drama/episodes/${play.code}`, { recursive: true })
  for (let episode = 1; episode <= play.episodes.length; episode++) {
    const drawings = Array.from({ length: FRAMES }, (_, frame) => playFrame(play, episode, frame))
    await encode(`server/drama/episodes/${play.code}/${episode}.mp4`, drawings, size)
  }
}
await vite.close()
