import { expect, test, vi } from 'vitest'
import { record } from './recorder'

const sound = { getVideoTracks: () => [] } as unknown as MediaStream

test.each<[string, string[], string | undefined]>([
  ['Chromium', ['audio/mp4;codecs=mp4a.40.2', 'audio/webm;codecs=opus'], 'audio/mp4;codecs=mp4a.40.2'],
  ['Firefox', ['audio/webm;codecs=opus', 'audio/ogg;codecs=opus'], 'audio/webm;codecs=opus'],
  ['a browser that names none of them', [], undefined],
])('%s records sound that others can play', (_, known, chosen) => {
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
