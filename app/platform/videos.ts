import { drawJpeg } from './pictures'
import { record, recordsForAll } from './recorder'

/** What a video may take before it is worth making smaller, and what it is made to take. */
const BITS_PER_SECOND = 2_500_000

/** How long a browser may look for something in a video. Some go on for ever where there is nothing. */
const PATIENCE = 30_000

const once = (target: EventTarget, event: string, patience?: number) =>
  new Promise<void>((resolve, reject) => {
    const fail = () => reject(new Error('video not readable'))
    target.addEventListener(event, () => resolve(), { once: true })
    target.addEventListener('error', fail, { once: true })
    if (patience) setTimeout(fail, patience)
  })

type CapturingVideo = HTMLVideoElement & { captureStream?(): MediaStream }

/** Runs with the loaded video, unseen and unheard. */
async function withVideo<T>(file: Blob, use: (video: CapturingVideo) => Promise<T>): Promise<T> {
  const video: CapturingVideo = document.createElement('video')
  video.muted = video.playsInline = true
  video.src = URL.createObjectURL(file)
  try {
    const loaded = once(video, 'loadeddata', PATIENCE)
    // Until they are told to, iPhones load no more than its length.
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

/** In seconds: many videos start dark. */
const BEGINNING = 0.2

/** A picture may be there to draw only a moment after it was found: until then the canvas stays transparent. */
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

/** A recording of a browser says how long it is only after somebody has looked for its end. */
async function secondsOf(video: HTMLVideoElement): Promise<number> {
  if (video.duration === Infinity) await seek(video, Number.MAX_SAFE_INTEGER)
  return video.duration
}

export interface VideoFacts {
  seconds: number
  /** Width by height. */
  ratio: number
  /** A picture from its beginning. */
  cover: Blob
}

/** Fails when the browser cannot read the video. */
export const readVideo = (file: Blob): Promise<VideoFacts> =>
  withVideo(file, async (video) => {
    const { videoWidth: width, videoHeight: height } = video
    if (!width || !height) throw new Error('video without a picture')
    // Only after a search is there something to draw, on every browser.
    await seek(video, BEGINNING)
    await untilDrawn(video)
    const cover = await drawJpeg(video, width, height)
    return { cover, ratio: width / height, seconds: await secondsOf(video) }
  })

/** Records the video anew while it plays. */
const encode = (file: Blob): Promise<Blob> =>
  withVideo(file, async (video) => {
    const isSmall = (file.size * 8) / video.duration <= BITS_PER_SECOND
    if (isSmall || !video.captureStream || !recordsForAll()) return file
    const { recorder, end } = record(video.captureStream(), { videoBitsPerSecond: BITS_PER_SECOND })
    const stopped = once(recorder, 'stop')
    await video.play()
    await once(video, 'ended')
    const smaller = await end()
    await stopped // fails where the recorder did
    return smaller.size > 0 && smaller.size < file.size ? smaller : file
  })

let last: Promise<unknown> = Promise.resolve()

/** Makes a large video smaller, one at a time. The video itself where the browser cannot. */
export function compressVideo(file: Blob): Promise<Blob> {
  const smaller = last.then(() => encode(file)).catch(() => file)
  last = smaller
  return smaller
}
