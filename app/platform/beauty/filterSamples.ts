import { type ColourFilterName, colourFilters } from './colourFilters'
import { BeautyRenderer } from './renderer'
import { videoOf } from './videoOf'

const SIZE = 120
/** Milliseconds to wait, since the picture of a camera that has just opened is too dark. */
const SETTLING = 1000

export type FilterSamples = Partial<Record<ColourFilterName, string>>

/** Takes a small square picture with the camera, and draws it with each colour filter. Empty if the camera is off. */
export async function filterSamples(camera: MediaStreamTrack): Promise<FilterSamples> {
  const video = videoOf(camera)
  await new Promise((resolve) => setTimeout(resolve, SETTLING))
  const { videoWidth, videoHeight } = video
  if (videoWidth === 0 || camera.readyState === 'ended') return {}

  const side = Math.min(videoWidth, videoHeight)
  const picture = document.createElement('canvas')
  picture.width = picture.height = SIZE
  picture
    .getContext('2d')!
    .drawImage(video, (videoWidth - side) / 2, (videoHeight - side) / 2, side, side, 0, 0, SIZE, SIZE)
  video.srcObject = null

  const canvas = document.createElement('canvas')
  const renderer = new BeautyRenderer(canvas)
  const samples: FilterSamples = {}
  for (const filter of Object.keys(colourFilters) as ColourFilterName[]) {
    renderer.draw(picture, SIZE, SIZE, { smooth: 0, whiten: 0, filter, filterStrength: 1 })
    samples[filter] = canvas.toDataURL('image/jpeg')
  }
  renderer.dispose()
  return samples
}
