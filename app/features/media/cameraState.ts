import { makeAutoObservable, observableRef } from 'mobx'
import { Toast } from '@/navigation/toast'
import { closeCamera, openCamera, startVideo, takePicture } from '@/platform/camera'

const SHORTEST = 1000
const TICK = 100

/** The camera of one page: live, recording, or showing what was taken. */
export class CameraState {
  stream: MediaStream | null = null
  /** In which the user sees himself, once there is something to see. */
  view: HTMLVideoElement | null = null
  /** There is no camera, or it has been taken away. */
  hasFailed = false
  isRecording = false
  /** The finished video or picture, and where it can be shown. */
  taken: Blob | null = null
  address = ''
  milliseconds = 0
  #finish: (() => Promise<Blob>) | null = null
  #timer = 0
  #isOpen = false
  /** In milliseconds; 0 for pictures. */
  readonly #longest: number

  /** Records for at most so many seconds, or takes pictures. */
  constructor(longest?: number) {
    this.#longest = (longest ?? 0) * 1000
    makeAutoObservable(
      this,
      { stream: observableRef, view: observableRef, taken: observableRef },
      { autoBind: true },
    )
  }

  /** Of the longest recording, from 0 to 1. */
  get progress(): number {
    return Math.min(1, this.milliseconds / this.#longest)
  }

  start(): void {
    this.#isOpen = true
    void this.open()
  }

  dispose(): void {
    this.#isOpen = false
    clearInterval(this.#timer)
    void this.#finish?.()
    closeCamera(this.stream)
    URL.revokeObjectURL(this.address)
  }

  async open(): Promise<void> {
    this.stream = null
    this.hasFailed = false
    try {
      const stream = await openCamera({ withSound: this.#longest > 0, onLost: this.#lose })
      if (this.#isOpen) this.stream = stream
      else closeCamera(stream)
    } catch {
      if (!this.#isOpen) return
      this.hasFailed = true
      Toast.show(this.#longest ? '无法使用相机,请检查相机和麦克风' : '无法使用相机,请检查相机', 'center')
    }
  }

  see(view: HTMLVideoElement | null): void {
    this.view = view
  }

  /** Takes a picture, or begins or ends a recording. True when one has begun. */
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

  /** Ends the recording; one that is too short is thrown away. */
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

  /** Back to the live camera. */
  again(): void {
    URL.revokeObjectURL(this.address)
    this.taken = null
    this.address = ''
    this.milliseconds = 0
  }

  #lose = async (): Promise<void> => {
    const { stream } = this
    this.hasFailed = true
    await this.stop()
    closeCamera(stream)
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
