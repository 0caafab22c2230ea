/** Records a stream from now on. `end` stops that and gives the file, in the format that the browser records. */
export function record(stream: MediaStream, options: MediaRecorderOptions) {
  const recorder = new MediaRecorder(stream, options)
  const parts: Blob[] = []
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data))
  const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve))
  recorder.start()
  const end = async (): Promise<Blob> => {
    if (recorder.state !== 'inactive') recorder.stop()
    await stopped
    return new Blob(parts, { type: recorder.mimeType.replace(/;.*/, '') })
  }
  return { recorder, end }
}
