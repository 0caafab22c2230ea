import { expect, test, vi } from 'vitest'
import { record } from './recorder'

const sound = { getVideoTracks: () => [] } as unknown as MediaStream

test.each<[string, string[], string | undefined]>([
  [
    'as MP4 in Chromium',
    ['audio/mp4;codecs=mp4a.40.2', 'audio/webm;codecs=opus'],
    'audio/mp4;codecs=mp4a.40.2',
  ],
  ['as WebM in Firefox', ['audio/webm;codecs=opus', 'audio/ogg;codecs=opus'], 'audio/webm;codecs=opus'],
  ['in the default format if the browser knows none of the preferred ones', [], undefined],
])('sound is recorded %s', (_, known, chosen) => {
  const create = vi.fn()
  class Recorder extends EventTarget {
    static isTypeSupported = (type: string) => known.includes(type)
    start = () => {}
    constructor(_stream: MediaStream, { mimeType }: MediaRecorderOptions) {
      super()
      create(mimeType)
    }
  }
  vi.stubGlobal('MediaRecorder', Recorder)
  record(sound, {})
  expect(create).toHaveBeenCalledWith(chosen)
})
