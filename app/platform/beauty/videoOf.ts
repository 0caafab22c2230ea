/** Plays what the camera sends, unseen. */
export function videoOf(camera: MediaStreamTrack): HTMLVideoElement {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.srcObject = new MediaStream([camera])
  void video.play().catch(() => {}) // stopped before it began
  return video
}
