import { drawJpeg } from './pictures'
import { record, recordsForAll } from './recorder'

/** Videos with a higher bit rate are recorded again with this one. */
const BITS_PER_SECOND = 2_500_000

/** Milliseconds in which a browser has to load a video, or find a position in it: some never report a failure. */
const PATIENCE = 30_000

const once = (target: EventTarget, event: string, patience?: number) =>
  new Promise<void>((resolve, reject) => {
    const fail = () => reject(new Error('video not readable'))
    target.addEventListener(event, () => resolve(), { once: true })
    target.addEventListener('error', fail, { once: true })
    if (patience) setTimeout(fail, patience)
  })

type CapturingVideo = HTMLVideoElement & { captureStream?(): MediaStream }

/** Loads a video that is neither shown nor heard, for as long as `use` runs. */
async function withVideo<T>(file: Blob, use: (video: CapturingVideo) => Promise<T>): Promise<T> {
  const video: CapturingVideo = document.createElement('video')
  video.muted = video.playsInline = true
  video.src = URL.createObjectURL(file)
  try {
    const loaded = once(video, 'loadeddata', PATIENCE)
    // Without `load`, iPhones load only the length of the video.
    video.load()
    await loaded
    return await use(video)
  } finally {
    URL.revokeObjectURL(video.src)
    video.removeAttribute('src')
  }
}

async function seek(video: HTMLVideoElement, seconds: number): Promise<void> {
  const found = once(video, 'seeked', PATIENCE)
  video.currentTime = seconds
  await found
}

/** Position of the cover, in seconds: many videos start with a dark picture. */
const BEGINNING = 0.2

/** Waits until the video has a picture to draw, for two seconds at most. Before that the canvas stays transparent. */
async function untilDrawn(video: HTMLVideoElement): Promise<void> {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 1
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  for (let tries = 0; tries < 40; tries++) {
    context.drawImage(video, 0, 0, 1, 1)
    if (context.getImageData(0, 0, 1, 1).data[3] > 0) return
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
}

/** The length of a video. If a browser has recorded it, the length is only known after a search for the end. */
async function secondsOf(video: HTMLVideoElement): Promise<number> {
  if (video.duration === Infinity) await seek(video, Number.MAX_SAFE_INTEGER)
  return video.duration
}

export interface VideoFacts {
  seconds: number
  /** Width divided by height. */
  ratio: number
  /** A picture from the beginning of the video. */
  cover: Blob
}

/** Fails when the browser cannot read the video. */
export const readVideo = (file: Blob): Promise<VideoFacts> =>
  withVideo(file, async (video) => {
    const { videoWidth: width, videoHeight: height } = video
    if (!width || !height) throw new Error('video without a picture')
    // Some browsers have nothing to draw before the first `seek`.
    await seek(video, BEGINNING)
    await untilDrawn(video)
    const cover = await drawJpeg(video, width, height)
    return { cover, ratio: width / height, seconds: await secondsOf(video) }
  })

/** Plays a video and records it at a lower bit rate. Returns the file itself if that is impossible or saves nothing. */
const encode = (file: Blob): Promise<Blob> =>
  withVideo(file, async (video) => {
    const isSmall = (file.size * 8) / video.duration <= BITS_PER_SECOND
    if (isSmall || !video.captureStream || !recordsForAll()) return file
    const { recorder, end } = record(video.captureStream(), { videoBitsPerSecond: BITS_PER_SECOND })
    const [smaller] = await Promise.all([
      // The video pauses at its end, or before it: the browser may pause it while the phone is locked.
      once(video, 'pause', 1000 * video.duration + PATIENCE).then(end),
      once(recorder, 'stop'), // fails if the recorder fails
      video.play(),
    ]).finally(end)
    return video.ended && smaller.size > 0 && smaller.size < file.size ? smaller : file
  })

let last: Promise<unknown> = Promise.resolve()

/** Compresses large videos, one at a time. Returns the video itself if that fails or saves nothing. */
export function compressVideo(file: Blob): Promise<Blob> {
  const smaller = last.then(() => encode(file)).catch(() => file)
  last = smaller
  return smaller
}
