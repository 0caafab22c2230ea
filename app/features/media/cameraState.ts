import { makeAutoObservable, observableRef } from 'mobx'
import { Toast } from '@/navigation/toast'
import { closeCamera, openCamera, startVideo, takePicture } from '@/platform/camera'

const SHORTEST = 1000
const TICK = 100

/** The camera of one page: live, recording, or showing what was taken. */
export class CameraState {
  stream: MediaStream | null = null
  /** The element that shows the live picture; null until it plays. */
  view: HTMLVideoElement | null = null
  /** The camera could not be opened, or has been taken away. */
  hasFailed = false
  isRecording = false
  /** The finished video or picture, and the address at which the page can show it. */
  taken: Blob | null = null
  address = ''
  milliseconds = 0
  #finish: (() => Promise<Blob>) | null = null
  #timer = 0
  /** Whether the page is open. */
  #isOpen = true
  /** Grows each time the camera is opened or closed: a camera that is ready too late is closed again. */
  #turn = 0
  /** The longest video in milliseconds; 0 if the camera takes pictures. */
  readonly #longest: number

  /** With `longest`, the camera records videos of at most that many seconds. Without it, it takes pictures. */
  constructor(longest?: number) {
    this.#longest = (longest ?? 0) * 1000
    makeAutoObservable(
      this,
      { stream: observableRef, view: observableRef, taken: observableRef },
      { autoBind: true },
    )
  }

  /** The length of the recording as a share of the longest, from 0 to 1. */
  get progress(): number {
    return Math.min(1, this.milliseconds / this.#longest)
  }

  dispose(): void {
    this.#isOpen = false
    this.rest()
    URL.revokeObjectURL(this.address)
  }

  /** Opens the camera or, if there is a `picture` from a camera that is already open, uses that. */
  async open(picture: MediaStreamTrack | null = null): Promise<void> {
    this.rest()
    const turn = this.#turn
    this.hasFailed = false
    try {
      const stream = await openCamera({ withSound: this.#longest > 0, picture, onLost: this.#lose })
      if (turn === this.#turn) this.stream = stream
      else closeCamera(stream)
    } catch {
      picture?.stop()
      if (turn !== this.#turn) return
      this.hasFailed = true
      Toast.show(this.#longest ? '无法使用相机,请检查相机和麦克风' : '无法使用相机,请检查相机', 'center')
    }
  }

  /** Ends the recording, and closes the camera until `open`. */
  rest(): void {
    this.#turn++
    void this.stop()
    closeCamera(this.stream)
    this.stream = null
  }

  see(view: HTMLVideoElement | null): void {
    this.view = view
  }

  /** Takes a picture, or begins or ends a recording. True if a recording is running afterwards. */
  async tap(): Promise<boolean> {
    if (this.#longest === 0) await this.take()
    else if (this.isRecording) await this.stop()
    else if (this.stream) this.#record(this.stream)
    return this.isRecording
  }

  /** Takes a picture of what the user sees. */
  async take(): Promise<void> {
    if (!this.view) return
    try {
      const picture = await takePicture(this.view)
      if (this.#isOpen) this.#keep(picture)
    } catch {
      Toast.show('拍照失败,请重试', 'center')
    }
  }

  /** Ends the recording. A recording that is too short is discarded. */
  async stop(): Promise<void> {
    const finish = this.#finish
    if (!finish) return
    this.#finish = null
    clearInterval(this.#timer)
    const isLongEnough = this.milliseconds >= SHORTEST
    const video = await finish()
    this.isRecording = false
    if (!this.#isOpen) return
    if (!isLongEnough) return Toast.show('录制时间太短', 'center')
    if (video.size === 0) return Toast.show('录制失败', 'center')
    this.#keep(video)
  }

  /** Discards what was taken, and shows the live picture again. */
  again(): void {
    URL.revokeObjectURL(this.address)
    this.taken = null
    this.address = ''
    this.milliseconds = 0
  }

  #lose = (): void => {
    this.hasFailed = true
    this.rest()
  }

  #keep(taken: Blob): void {
    this.taken = taken
    this.address = URL.createObjectURL(taken)
  }

  #record(stream: MediaStream): void {
    this.#finish = startVideo(stream)
    this.isRecording = true
    this.milliseconds = 0
    const start = performance.now()
    this.#timer = window.setInterval(() => {
      this.milliseconds = performance.now() - start
      if (this.milliseconds >= this.#longest) void this.stop()
    }, TICK)
  }
}
