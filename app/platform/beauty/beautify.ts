import type { Processed } from '../rtc/capture'
import { type BeautyLook, BeautyRenderer } from './renderer'
import { videoOf } from './videoOf'

function rendererOn(canvas: HTMLCanvasElement): BeautyRenderer | null {
  try {
    return new BeautyRenderer(canvas)
  } catch (error) {
    console.warn('【Kivora】<beauty>:', error)
    return null
  }
}

/** If the browser has not reported a frame for this many milliseconds, `CLOCK` decides when to draw. */
const GAP = 60
/** A worker that ticks thirty times a second. On a hidden page itself, timers run only once a second. */
const CLOCK = 'data:text/javascript,setInterval(() => postMessage(null), 1000 / 30)'

/**
 * Runs `draw` for each new frame, until the returned function is called. Browsers report few frames to a busy page and
 * none to a hidden one: then a clock runs `draw`.
 */
function eachFrame(video: HTMLVideoElement, draw: () => void): () => void {
  let told = 0
  let request = 0
  const next = () => {
    request = video.requestVideoFrameCallback((now) => {
      told = now
      draw()
      next()
    })
  }
  const tellsFrames = 'requestVideoFrameCallback' in video
  if (tellsFrames) next()
  const clock = new Worker(CLOCK)
  clock.addEventListener('message', () => performance.now() - told > GAP && draw())
  return () => {
    clock.terminate()
    if (tellsFrames) video.cancelVideoFrameCallback(request)
  }
}

/**
 * Returns a track with the beautified picture of the camera, or the camera's own track if the browser cannot draw that.
 * `look` is called for each frame. `stop` ends the drawing, but not the camera.
 */
export function beautify(camera: MediaStreamTrack, look: () => BeautyLook): Processed {
  const canvas = document.createElement('canvas')
  const renderer = rendererOn(canvas)
  if (!renderer) return { track: camera, stop() {} }

  const video = videoOf(camera)
  const stopDrawing = eachFrame(video, () => {
    const { videoWidth, videoHeight } = video
    if (videoWidth > 0 && !renderer.isBusy()) renderer.draw(video, videoWidth, videoHeight, look())
  })
  const track = canvas.captureStream().getVideoTracks()[0]!
  return {
    track,
    stop() {
      stopDrawing()
      track.stop()
      video.srcObject = null
      renderer.dispose()
    },
  }
}
