import { drawJpeg } from './pictures'
import { record } from './recorder'

const BITS_PER_SECOND = 2_000_000

interface CameraOptions {
  withSound: boolean
  /** Camera or microphone have been taken away: unplugged, or no longer allowed. */
  onLost: () => void
}

/** Opens the front camera. It has to be closed with `closeCamera`. */
export async function openCamera({ withSound, onLost }: CameraOptions): Promise<MediaStream> {
  const stream = await navigator.mediaDevices.getUserMedia({
    audio: withSound,
    video: { facingMode: 'user', width: { ideal: 1280 }, height: { ideal: 720 } },
  })
  for (const track of stream.getTracks()) track.addEventListener('ended', onLost)
  return stream
}

export const closeCamera = (stream: MediaStream | null): void =>
  stream?.getTracks().forEach((track) => track.stop())

/** Takes a picture of what `view` shows, mirrored as the user sees it. Fails while the camera shows nothing yet. */
export const takePicture = (view: HTMLVideoElement): Promise<Blob> =>
  drawJpeg(view, view.videoWidth, view.videoHeight, { isMirrored: true, quality: 1 })

/** Records what the camera shows. The returned function ends the recording and resolves with the video. */
export const startVideo = (stream: MediaStream): (() => Promise<Blob>) =>
  record(stream, { videoBitsPerSecond: BITS_PER_SECOND }).end
