// Makes the videos of the short dramas from the drawings of the local server. Needs ffmpeg and a Chinese font:
//   node scripts/dramas.mjs [code ...]
import { mkdir } from 'node:fs/promises'
import { encode } from './encode.mjs'
import { serverModules } from './serverModules.mjs'

const server = await serverModules()
const { playFrame, FRAMES, ...film } = await server.ssrLoadModule('/drama/film.ts')
const { plays } = await server.ssrLoadModule('/drama/plays.ts')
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
await server.close()
