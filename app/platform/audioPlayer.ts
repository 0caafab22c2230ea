import { onNextTap } from './nextTap'

/** Hears whether the sound was played to its end. */
type OnEnd = (isComplete: boolean) => void

interface PlayOptions {
  loop?: boolean
  /** Hears some times a second how many seconds have been played. */
  onTime?: (seconds: number) => void
}

/**
 * Plays one sound file at a time. Browsers play nothing before the first tap, so the first tap anywhere opens the
 * player; a refused start ends the sound instead of failing.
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
    // Some browsers let a player sound by itself only after it was loaded in a tap.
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

  /** Ends the sound without telling whoever started it. */
  stop(): void {
    this.#onEnd = null
    this.#onTime = undefined
    this.#element.pause()
  }

  pause(): void {
    this.#element.pause()
  }

  /** How far it has played, in seconds. */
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
