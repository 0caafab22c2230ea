/**
 * The first format that the browser supports is used. MP4 plays everywhere, but some browsers only record it if its
 * codecs are named. Firefox itself would choose Ogg for sound, which older iPhones do not play.
 */
const formats = {
  audio: ['audio/mp4;codecs=mp4a.40.2', 'audio/webm;codecs=opus'],
  video: ['video/mp4;codecs=avc1.42E01E,mp4a.40.2'],
}

/** Whether this browser can record videos that all browsers can play. */
export const recordsForAll = (): boolean =>
  formats.video.some((format) => MediaRecorder.isTypeSupported(format))

/** Records a stream. `end` stops the recording and returns the file, if possible in a format for all browsers. */
export function record(stream: MediaStream, options: MediaRecorderOptions) {
  const kind = stream.getVideoTracks().length > 0 ? 'video' : 'audio'
  const mimeType = formats[kind].find((format) => MediaRecorder.isTypeSupported(format))
  const recorder = new MediaRecorder(stream, { ...options, mimeType })
  const parts: Blob[] = []
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data))
  const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve))
  recorder.start()
  const end = async (): Promise<Blob> => {
    if (recorder.state !== 'inactive') recorder.stop()
    await stopped
    // In Firefox, a recorder that has stopped has no `mimeType` any more: the type is taken from the data.
    return new Blob(parts, { type: parts[0]?.type.replace(/;.*/, '') })
  }
  return { recorder, end }
}
