/** A track that is shown and sent in place of the device's own, such as a beautified picture. */
export interface Processed {
  track: MediaStreamTrack
  stop(): void
}
export type VideoProcess = (camera: MediaStreamTrack) => Processed

/** Opens and closes a camera or microphone. If it is closed while it is still opening, it does not stay open. */
export class Capture {
  /** The result of `process`, or else the device's own track. Null: closed, missing, busy, refused or unplugged. */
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

  /** Opens the device, or opens it again with other constraints. Resolves when that has worked or failed. */
  open(wish: MediaTrackConstraints): Promise<void> {
    this.#wish = wish
    return (this.#work = this.#work.then(() => this.#open(wish)))
  }

  /** Uses a track that is already open instead of opening the device. `close` stops that track. */
  use(device: MediaStreamTrack): void {
    this.#wish = null
    this.#release()
    this.#begin(device)
  }

  /** A copy of the unprocessed track. It has to be stopped separately. Null while the device is closed. */
  copy(): MediaStreamTrack | null {
    return this.#device?.clone() ?? null
  }

  close(): void {
    this.#wish = null
    this.#release()
    this.onChange(null)
  }

  /** From now on `track` is the result of `process`, or the device's own track if `process` is null. */
  process(process: VideoProcess | null): void {
    this.#process = process
    if (this.#device) this.#show(this.#device)
  }

  async #open(wish: MediaTrackConstraints): Promise<void> {
    if (this.#wish !== wish) return
    this.#release() // many phones can open only one camera at a time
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
