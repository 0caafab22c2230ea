// Makes the short videos of women from the drawings of the local server. Needs ffmpeg:
//   node scripts/films.mjs [id ...]
import { encode } from './encode.mjs'
import { serverModules } from './serverModules.mjs'

const IDS = [1002, 1004, 1005, 1007, 1010, 1014, 1018, 1021, 1034, 1037, 1042, 1045]
const WOMAN = 3

const server = await serverModules()
const { filmFrame, FRAMES, ...film } = await server.ssrLoadModule('/people/portrait/film.ts')
const size = { width: film.WIDTH, height: film.HEIGHT, framesPerSecond: film.FRAMES_PER_SECOND }

const chosen = process.argv.slice(2).map(Number)
for (const id of chosen.length > 0 ? chosen : IDS) {
  const drawings = Array.from({ length: FRAMES }, (_, frame) => filmFrame(id, WOMAN, frame))
  await encode(`server/people/films/${id}.mp4`, drawings, size)
}
await server.close()
