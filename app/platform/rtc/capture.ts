/** Puts an own picture in place of the camera's. */
export interface Processed {
  track: MediaStreamTrack
  stop(): void
}
export type VideoProcess = (camera: MediaStreamTrack) => Processed

/** One device, camera or microphone: open as long as it is wanted, whatever the order in which wishes come. */
export class Capture {
  /** What the device gives, processed if that was asked for. Null: closed, missing, busy, refused or unplugged. */
  track: MediaStreamTrack | null = null

  #wish: MediaTrackConstraints | null = null
  #work: Promise<void> = Promise.resolve()
  #device: MediaStreamTrack | null = null
  #process: VideoProcess | null = null
  #processed: Processed | null = null

  constructor(
    private readonly kind: 'audio' | 'video',
    private readonly onChange: (track: MediaStreamTrack | null) => void,
  ) {}

  /** Opens the device as wished, or anew with another wish. Resolves when that has worked or failed. */
  open(wish: MediaTrackConstraints): Promise<void> {
    this.#wish = wish
    return (this.#work = this.#work.then(() => this.#open(wish)))
  }

  /** Uses a picture that is open already, until `close`. */
  use(device: MediaStreamTrack): void {
    this.#wish = null
    this.#release()
    this.#begin(device)
  }

  /** The plain picture for another use; null while the device is closed. It has to be stopped on its own. */
  copy(): MediaStreamTrack | null {
    return this.#device?.clone() ?? null
  }

  close(): void {
    this.#wish = null
    this.#release()
    this.onChange(null)
  }

  /** From now on sends what `process` makes of the picture, or the plain one without it. */
  process(process: VideoProcess | null): void {
    this.#process = process
    if (this.#device) this.#show(this.#device)
  }

  async #open(wish: MediaTrackConstraints): Promise<void> {
    if (this.#wish !== wish) return
    this.#release() // many phones open one camera at a time
    let device: MediaStreamTrack
    try {
      const stream = await navigator.mediaDevices.getUserMedia({ [this.kind]: wish })
      device = stream.getTracks()[0]!
    } catch (error) {
      console.info(`【Kivora】<RTC>:${this.kind} ${(error as Error).name}`)
      return this.onChange(null)
    }
    if (this.#wish !== wish) return device.stop()
    this.#begin(device)
  }

  #begin(device: MediaStreamTrack): void {
    device.addEventListener('ended', () => this.#device === device && this.close())
    this.#show(device)
  }

  #show(device: MediaStreamTrack): void {
    this.#processed?.stop()
    this.#device = device
    this.#processed = this.#process?.(device) ?? null
    this.track = this.#processed?.track ?? device
    this.onChange(this.track)
  }

  #release(): void {
    this.#processed?.stop()
    this.#device?.stop()
    this.#device = this.#processed = this.track = null
  }
}
