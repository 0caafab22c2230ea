import { onNextTap } from './nextTap'

/** Called when the sound has played to its end (true), or could not be played (false). */
type OnEnd = (isComplete: boolean) => void

interface PlayOptions {
  loop?: boolean
  /** Called several times a second with the position in the sound. */
  onTime?: (seconds: number) => void
}

/**
 * Plays one sound file at a time. If the browser refuses to play it, as before the user's first tap, nothing fails:
 * `onEnd` gets false.
 */
export class AudioPlayer {
  readonly #element = new Audio()
  #onEnd: OnEnd | null = null
  #onTime: PlayOptions['onTime']

  constructor() {
    this.#element.preload = 'auto'
    this.#element.addEventListener('ended', () => this.#finish(true))
    this.#element.addEventListener('error', () => this.#finish(false))
    this.#element.addEventListener('timeupdate', () => this.#onTime?.(this.#element.currentTime))
    // Some browsers play a sound without a tap only if an earlier tap has called `load`. So the next tap does that.
    onNextTap(() => this.#onEnd ?? this.#element.load())
  }

  play(address: string, onEnd: OnEnd, { loop = false, onTime }: PlayOptions = {}): void {
    this.stop()
    this.#onEnd = onEnd
    this.#onTime = onTime
    this.#element.loop = loop
    this.#element.src = address
    this.resume()
  }

  /** Ends the sound without calling `onEnd`. */
  stop(): void {
    this.#onEnd = null
    this.#onTime = undefined
    this.#element.pause()
  }

  pause(): void {
    this.#element.pause()
  }

  /** The current position in the sound, in seconds. */
  get position(): number {
    return this.#element.currentTime
  }

  resume(): void {
    this.#element.play().catch((error: DOMException) => {
      if (error.name !== 'AbortError') this.#finish(false)
    })
  }

  #finish(isComplete: boolean): void {
    const onEnd = this.#onEnd
    this.#onEnd = null
    onEnd?.(isComplete)
  }
}
