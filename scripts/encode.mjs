import { spawn } from 'node:child_process'
import { once } from 'node:events'
import sharp from 'sharp'

/** Turns SVG drawings, one for each frame, into a small mp4 file. Needs ffmpeg. */
export async function encode(path, drawings, { width, height, framesPerSecond }) {
  const input = `-f rawvideo -pix_fmt rgb24 -s ${width}x${height} -r ${framesPerSecond} -i -`
  const output =
    '-c:v libx264 -preset veryslow -crf 31 -pix_fmt yuv420p -movflags +faststart -map_metadata -1'
  const options = `-y -v error ${input} ${output} ${path}`.split(' ')
  const encoder = spawn('ffmpeg', options, { stdio: ['pipe', 'inherit', 'inherit'] })
  for (const drawing of drawings) {
    const picture = await sharp(Buffer.from(drawing)).removeAlpha().raw().toBuffer()
    if (!encoder.stdin.write(picture)) await once(encoder.stdin, 'drain')
  }
  encoder.stdin.end()
  await once(encoder, 'exit')
}
