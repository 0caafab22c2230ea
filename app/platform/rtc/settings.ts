/** Servers that help two browsers to find each other. Browsers on one machine or in one network need none. */
export const ICE_SERVERS: RTCIceServer[] = []

/** The size of the sent picture for each `zego_video_quality` of the server configuration. */
const PRESETS: Record<number, [width: number, height: number]> = {
  1: [640, 360],
  2: [960, 540],
  3: [1280, 720],
  4: [1920, 1080],
}

const FRAMES_PER_SECOND = 30

export function videoPreset(quality: number): MediaTrackConstraints {
  const [width, height] = PRESETS[quality] ?? PRESETS[1]!
  return { width: { ideal: width }, height: { ideal: height }, frameRate: { ideal: FRAMES_PER_SECOND } }
}
