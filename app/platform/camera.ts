import { drawJpeg } from './pictures'
import { record } from './recorder'

const BITS_PER_SECOND = 2_000_000

interface CameraOptions {
  withSound: boolean
  /** The picture of a camera that is already open. Null: opens the front camera. */
  picture: MediaStreamTrack | null
  /** Camera or microphone have been taken away: unplugged, or no longer allowed. */
  onLost: () => void
}

/** Opens camera and microphone. They have to be closed with `closeCamera`. */
export async function openCamera({ withSound, picture, onLost }: CameraOptions): Promise<MediaStream> {
  const stream = new MediaStream(picture ? [picture] : [])
  if (withSound || !picture) {
    const video = !picture && { facingMode: 'user', width: { ideal: 1280 }, height: { ideal: 720 } }
    const opened = await navigator.mediaDevices.getUserMedia({ audio: withSound, video })
    for (const track of opened.getTracks()) stream.addTrack(track)
  }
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
