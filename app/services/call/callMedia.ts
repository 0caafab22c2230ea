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
  /** The own picture is there. */
  isPreviewReady = false
  /** The connection to the peer stands, or has stood. A picture may still be missing. */
  isPeerPlaying = false
  /** The browser plays the peer's sound only after a tap: ask for one. */
  isSoundBlocked = false
  /** How badly the peer can be received; empty while there is nothing to complain about. */
  networkText = ''
  readonly #engine: RtcEngine
  readonly #stopBeauty: () => void
  /** Asked for while it rings. Null when that has failed. */
  readonly #token: Promise<string | null>
  #isOver = false

  /** `onPlay` hears each time the connection to the peer stands, or stands again. */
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

  /** The call was answered: opens microphone and camera, as far as they are switched on, and reaches for the peer. */
  async connect(): Promise<void> {
    const token = (await this.#token) ?? (await Net.getZegoToken()).token
    if (this.#isOver) return
    this.#engine.loginRoom(token)
    const wished = this.#switchedOn()
    await this.#engine.startPublishingStream()
    const closed = wished.filter((device) => !this.#switchedOn().includes(device))
    if (closed.length > 0 && !this.#isOver) Toast.show(`${closed.join('和')}未能打开,点击按钮可重试`)
  }

  /** Shows the own picture in this element. */
  startPreview(element: HTMLVideoElement): void {
    this.#engine.startPreview(element)
  }

  /** Shows the peer's picture in this element. His sound plays anyway. */
  startPlayingStream(element: HTMLVideoElement): void {
    this.#engine.startPlayingStream(element)
  }

  /** What the own camera shows, for another place; it is stopped there. Null while the camera is closed. */
  copyCamera(): MediaStreamTrack | null {
    return this.#engine.copyCamera()
  }

  /** Switches the own camera on or off: the other way, where nothing is said. One that does not open stays off. */
  async enableCamera(isWished = !this.isCameraOn): Promise<void> {
    this.isCameraOn = await this.#engine.enableCamera(isWished)
    if (isWished && !this.isCameraOn && !this.#isOver) await explainClosed('camera')
  }

  /** Changes between front and back camera. */
  async useFrontCamera(): Promise<void> {
    this.isFront = await this.#engine.useFrontCamera(!this.isFront)
  }

  /** Switches the own microphone on or off. One that does not open stays muted. */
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
