import { drawJpeg } from './pictures'
import { record } from './recorder'

const BITS_PER_SECOND = 2_000_000

/** The front camera. Whoever opens it ends its tracks. */
export const openCamera = ({ withSound }: { withSound: boolean }): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({
    audio: withSound,
    video: { facingMode: 'user', width: { ideal: 1280 }, height: { ideal: 720 } },
  })

export const closeCamera = (stream: MediaStream | null): void =>
  stream?.getTracks().forEach((track) => track.stop())

/** What the user sees of himself: as in a mirror. Fails while the camera shows nothing yet. */
export const takePicture = (view: HTMLVideoElement): Promise<Blob> =>
  drawJpeg(view, view.videoWidth, view.videoHeight, { isMirrored: true, quality: 1 })

/** Records what the camera shows. The returned function ends it and gives the video. */
export const startVideo = (stream: MediaStream): (() => Promise<Blob>) =>
  record(stream, { videoBitsPerSecond: BITS_PER_SECOND }).end
