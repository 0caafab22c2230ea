/** Plays the camera's picture in an element that is not on the page. */
export function videoOf(camera: MediaStreamTrack): HTMLVideoElement {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.srcObject = new MediaStream([camera])
  void video.play().catch(() => {}) // fails if the video is stopped before it begins
  return video
}
