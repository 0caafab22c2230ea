import { record } from './recorder'
import { recordings } from './recordings'

const BITS_PER_SECOND = 16_000
const PROGRESS = 100
/** Decibels of the loudest sound that can be recorded. */
const LOUDEST = 90

export interface Recording {
  /** Stops the recording and returns the sound, in the format that the browser records. */
  stop(): Promise<{ file: Blob; milliseconds: number }>
}

/** How loud a piece of sound is, in decibels from 0 to 90. */
function decibels(samples: Float32Array): number {
  const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length
  return power === 0 ? 0 : Math.max(0, LOUDEST + 10 * Math.log10(power))
}

/**
 * Records from the microphone, and reports the time and the loudness ten times a second. `onLost` is called if the
 * microphone is unplugged or no longer allowed, and has to stop the recording.
 */
export async function startRecording(
  onProgress: (milliseconds: number, decibels: number) => void,
  onLost: () => void,
): Promise<Recording> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
  for (const track of stream.getTracks()) track.addEventListener('ended', onLost)

  const sound = new AudioContext()
  const analyser = sound.createAnalyser()
  sound.createMediaStreamSource(stream).connect(analyser)
  const samples = new Float32Array(analyser.fftSize)

  const { end } = record(stream, { audioBitsPerSecond: BITS_PER_SECOND })
  recordings.add(stream)
  const start = performance.now()
  const timer = setInterval(() => {
    analyser.getFloatTimeDomainData(samples)
    onProgress(performance.now() - start, decibels(samples))
  }, PROGRESS)

  return {
    async stop() {
      const milliseconds = performance.now() - start
      clearInterval(timer)
      const file = await end()
      recordings.delete(stream)
      for (const track of stream.getTracks()) track.stop()
      void sound.close()
      return { file, milliseconds }
    },
  }
}
