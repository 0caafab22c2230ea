import { makeAutoObservable } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { Toast } from '@/navigation/toast'
import { type Quality, RtcEngine, type RtcRoom } from '@/platform/rtc/rtcEngine'
import { BeautyManager } from '../beauty/beautyManager'
import { imClient } from '../im/imClient'
import { Net } from '../net'
import { explainClosed } from './devices'

const NETWORK_TEXTS: Record<Quality, string> = { Good: '', Bad: '对方网络信号差', Die: '对方网络信号异常' }

/** Sound and picture of one call, and the switches for them. No device opens before `connect`. */
export class CallMedia {
  isCameraOn: boolean
  isFront = true
  isMicMute = false
  isSpeakerMute = false
  isPeerCameraOn = true
  isPeerMicOn = true
  /** The user's own video is ready to be shown. */
  isPreviewReady = false
  /** The peer has been connected at least once. The peer's video may still be missing. */
  isPeerPlaying = false
  /** The browser blocks the peer's sound until the user taps: the page asks for a tap. */
  isSoundBlocked = false
  /** A warning that the peer's connection is bad; empty while it is good. */
  networkText = ''
  readonly #engine: RtcEngine
  readonly #stopBeauty: () => void
  /** The token for the room, requested while the call rings. Null if that request failed. */
  readonly #token: Promise<string | null>
  #isOver = false

  /** `onPlay` runs each time that the peer is connected or reconnected. */
  constructor(room: RtcRoom, onPlay: () => void) {
    const engine = new RtcEngine(imClient, { ...room, videoQuality: SystemConfig.zego_video_quality })
    this.#engine = engine
    this.#stopBeauty = room.isVideo ? BeautyManager.process(engine) : () => {}
    this.isCameraOn = room.isVideo
    this.#token = Net.getZegoToken().then(
      ({ token }) => token,
      () => null,
    )
    makeAutoObservable(this, {}, { autoBind: true })
    engine.on('playerStreamEvent', () => {
      this.isPeerPlaying = true
      onPlay()
    })
    engine.on('networkQuality', (quality) => (this.networkText = NETWORK_TEXTS[quality]))
    engine.on('speakerStateUpdate', (isPlaying) => (this.isSoundBlocked = !isPlaying))
    engine.on('remoteCameraStateUpdate', (isOpen) => (this.isPeerCameraOn = isOpen))
    engine.on('remoteMicStateUpdate', (isOpen) => (this.isPeerMicOn = isOpen))
    engine.on('localCameraStateUpdate', (isOpen) => (this.isCameraOn = this.isPreviewReady = isOpen))
    engine.on('localMicStateUpdate', (isOpen) => (this.isMicMute = !isOpen))
  }

  /** Connects to the peer after the call was answered, and opens the microphone and camera that are switched on. */
  async connect(): Promise<void> {
    const token = (await this.#token) ?? (await Net.getZegoToken()).token
    if (this.#isOver) return
    this.#engine.loginRoom(token)
    const wished = this.#switchedOn()
    await this.#engine.startPublishingStream()
    const closed = wished.filter((device) => !this.#switchedOn().includes(device))
    if (closed.length > 0 && !this.#isOver) Toast.show(`${closed.join('和')}未能打开,点击按钮可重试`)
  }

  /** Shows the user's own video in this element. */
  startPreview(element: HTMLVideoElement): void {
    this.#engine.startPreview(element)
  }

  /** Shows the peer's video in this element. The peer's sound plays even if no element is set. */
  startPlayingStream(element: HTMLVideoElement): void {
    this.#engine.startPlayingStream(element)
  }

  /** Copies the user's camera video for another page, which has to stop the copy. Null while the camera is closed. */
  copyCamera(): MediaStreamTrack | null {
    return this.#engine.copyCamera()
  }

  /**
   * Switches the user's camera on or off, or to the other state if `isWished` is missing. If it does not open, it stays
   * off.
   */
  async enableCamera(isWished = !this.isCameraOn): Promise<void> {
    this.isCameraOn = await this.#engine.enableCamera(isWished)
    if (isWished && !this.isCameraOn && !this.#isOver) await explainClosed('camera')
  }

  /** Changes between front and back camera. */
  async useFrontCamera(): Promise<void> {
    this.isFront = await this.#engine.useFrontCamera(!this.isFront)
  }

  /** Mutes the user's microphone, or opens it again. If it does not open, it stays muted. */
  async muteMicrophone(): Promise<void> {
    const isWished = this.isMicMute
    this.isMicMute = await this.#engine.muteMicrophone(!isWished)
    if (isWished && this.isMicMute && !this.#isOver) await explainClosed('microphone')
  }

  muteSpeaker(): void {
    this.isSpeakerMute = this.#engine.muteSpeaker(!this.isSpeakerMute)
  }

  dispose(): void {
    this.#isOver = true
    this.#stopBeauty()
    this.#engine.destroy()
  }

  #switchedOn(): string[] {
    return [...(this.isCameraOn ? ['摄像头'] : []), ...(this.isMicMute ? [] : ['麦克风'])]
  }
}
