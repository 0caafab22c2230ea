/** What every browser plays. Not all record it, and some do so only when it is named in full. */
const formats = { audio: 'audio/mp4;codecs=mp4a.40.2', video: 'video/mp4;codecs=avc1.42E01E,mp4a.40.2' }

/** Records a stream from now on. `end` stops that and gives the file, as far as possible in a format for all browsers. */
export function record(stream: MediaStream, options: MediaRecorderOptions) {
  const format = formats[stream.getVideoTracks().length > 0 ? 'video' : 'audio']
  const mimeType = MediaRecorder.isTypeSupported(format) ? format : undefined
  const recorder = new MediaRecorder(stream, { ...options, mimeType })
  const parts: Blob[] = []
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data))
  const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve))
  recorder.start()
  const end = async (): Promise<Blob> => {
    if (recorder.state !== 'inactive') recorder.stop()
    await stopped
    // The recorder itself no longer knows its type in Firefox.
    return new Blob(parts, { type: parts[0]?.type.replace(/;.*/, '') })
  }
  return { recorder, end }
}
