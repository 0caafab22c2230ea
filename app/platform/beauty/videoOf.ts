/** Plays the camera's picture in an element that is not on the page. */
export function videoOf(camera: MediaStreamTrack): HTMLVideoElement {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.srcObject = new MediaStream([camera])
  void video.play().catch(() => {}) // stopped before it began
  return video
}
