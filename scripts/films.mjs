// Makes the short videos of women anew, from the drawings of the local server. Needs ffmpeg:
//   node scripts/films.mjs [id ...]
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import sharp from 'sharp'
import { createServer } from 'vite'

const IDS = [1002, 1004, 1005, 1007, 1010, 1014, 1018, 1021, 1034, 1037, 1042, 1045]
const WOMAN = 3

const vite = await createServer({ root: 'server', configFile: false, server: { middlewareMode: true } })
const { filmFrame, FRAMES, FRAMES_PER_SECOND, WIDTH, HEIGHT } = await vite.ssrLoadModule('/people/film.ts')

async function film(id) {
  const input = `-f rawvideo -pix_fmt rgb24 -s ${WIDTH}x${HEIGHT} -r ${FRAMES_PER_SECOND} -i -`
  const output =
    '-c:v libx264 -preset veryslow -crf 31 -pix_fmt yuv420p -movflags +faststart -map_metadata -1'
  const options = `-y -v error ${input} ${output} server/people/films/${id}.mp4`.split(' ')
  const encoder = spawn('ffmpeg', options, { stdio: ['pipe', 'inherit', 'inherit'] })
  for (let frame = 0; frame < FRAMES; frame++) {
    const picture = await sharp(Buffer.from(filmFrame(id, WOMAN, frame)))
      .removeAlpha()
      .raw()
      .toBuffer()
    if (!encoder.stdin.write(picture)) await once(encoder.stdin, 'drain')
  }
  encoder.stdin.end()
  await once(encoder, 'exit')
}

const chosen = process.argv.slice(2).map(Number)
for (const id of chosen.length > 0 ? chosen : IDS) await film(id)
await vite.close()
