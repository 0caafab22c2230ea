import { Emitter } from '../emitter'
import type { ImClient, ImEvents } from '../im/imClient'
import { onNextTap } from '../nextTap'
import { Capture, type VideoProcess } from './capture'
import { PeerLink } from './peerLink'
import { type Quality, QualityMeter } from './quality'
import { videoPreset } from './settings'

export type { Quality } from './quality'

export interface RtcRoom {
  roomId: string
  publishStreamId: string
  playStreamId: string
  /** Whether this user is the caller, who makes the offers. */
  isCaller: boolean
  /** False for a voice call: no camera is ever opened. */
  isVideo: boolean
  /** `zego_video_quality` of the server configuration. */
  videoQuality?: number
}

interface RtcEvents {
  roomStateUpdate: RTCPeerConnectionState
  /** Connected to the peer, or reconnected after a break. The peer's video may still be missing. */
  playerStreamEvent: 'PlaySuccess' | 'RetryPlaySuccess'
  /** How well the peer can be received, when that changes. */
  networkQuality: Quality
  /** Whether the peer's camera is switched on. */
  remoteCameraStateUpdate: boolean
  remoteMicStateUpdate: boolean
  /** True: the user's camera has opened. False: it is closed, missing, busy, refused or unplugged. */
  localCameraStateUpdate: boolean
  localMicStateUpdate: boolean
  /** Whether the peer's sound plays; if not, the browser waits for a tap. */
  speakerStateUpdate: boolean
}

const QUALITY_PAUSE = 2000

type RelayPush = ImEvents['rtc']

/**
 * The sound and video of one call, from the first ring until `destroy`. Before `loginRoom`, the two sides exchange
 * nothing. Before `startPublishingStream`, no camera or microphone opens.
 */
export class RtcEngine {
  readonly #events = new Emitter<RtcEvents>()
  readonly on = this.#events.on
  /** The user's own video. */
  readonly #preview = new MediaStream()
  /** The peer's video. */
  readonly #peer = new MediaStream()
  /** The elements that show `#preview` or `#peer`. */
  readonly #screens = new Set<HTMLVideoElement>()
  /** Plays the peer's sound, also while the page of the call is closed. */
  readonly #speaker = new Audio()
  #stopWaiting = () => {}
  readonly #camera = new Capture('video', (track) => this.#cameraChanged(track))
  readonly #microphone = new Capture('audio', (track) => this.#microphoneChanged(track))
  readonly #link: PeerLink
  readonly #stopListening: () => void
  #token = ''
  /** Signals that came before `loginRoom`. */
  #early: RelayPush[] = []
  #isPublishing = false
  #isCameraOn: boolean
  #isFront = true
  #isMicMute = false
  #hasPlayed = false
  #isOver = false
  readonly #qualityMeter = new QualityMeter()
  #quality: Quality = 'Good'
  #qualityTimer: ReturnType<typeof setInterval> | undefined

  constructor(
    im: Pick<ImClient, 'call' | 'on'>,
    private readonly room: RtcRoom,
  ) {
    this.#isCameraOn = room.isVideo
    this.#stopListening = im.on('rtc', (push) => this.#receive(push))
    this.#link = new PeerLink(room.isCaller, room.isVideo ? ['audio', 'video'] : ['audio'], {
      send: (negotiation) => {
        const ids = { room_id: room.roomId, stream_id: room.publishStreamId }
        return im.call('rtc', { token: this.#token, signal: { ...ids, ...negotiation } })
      },
      track: (track) => this.#receiveTrack(track),
      state: (state) => this.#stateChanged(state),
      told: (message) => this.#peerChanged(message),
    })
    this.#tellDevices()
  }

  /** The call was answered: connects to the peer. */
  loginRoom(token: string): void {
    if (this.#isOver) return
    this.#token = token
    this.#link.open()
    for (const push of this.#early.splice(0)) this.#receive(push)
  }

  /** Opens the microphone and camera that are switched on. Resolves when both have opened or failed. */
  async startPublishingStream(): Promise<void> {
    this.#isPublishing = !this.#isOver
    await Promise.all([this.#openMicrophone(), this.#openCamera()])
  }

  /** Shows the user's own video in this element. */
  startPreview(element: HTMLVideoElement): void {
    this.#show(this.#preview, element)
  }

  /** Shows the peer's video in this element. The peer's sound plays without it, too. */
  startPlayingStream(element: HTMLVideoElement): void {
    this.#show(this.#peer, element)
  }

  /** A copy of the unprocessed camera track. It has to be stopped separately. Null while the camera is closed. */
  copyCamera(): MediaStreamTrack | null {
    return this.#camera.copy()
  }

  /** Resolves with whether the camera is now switched on. If it does not open, it is switched off again. */
  async enableCamera(isEnable: boolean): Promise<boolean> {
    this.#isCameraOn = isEnable && this.room.isVideo
    this.#tellDevices()
    if (this.#isCameraOn) await this.#openCamera()
    else this.#camera.close()
    return this.#isCameraOn
  }

  async useFrontCamera(isFront: boolean): Promise<boolean> {
    this.#isFront = isFront
    await this.#openCamera()
    return isFront
  }

  /** Resolves with whether the microphone is now muted. If it does not open, it is muted again. */
  async muteMicrophone(isMute: boolean): Promise<boolean> {
    this.#isMicMute = isMute
    const { track } = this.#microphone
    if (track) this.#microphoneChanged(track)
    else await this.#openMicrophone()
    return this.#isMicMute
  }

  muteSpeaker(isMute: boolean): boolean {
    return (this.#speaker.muted = isMute)
  }

  /** Shows and sends the result of `process` in place of the camera's own picture. */
  startCustomVideoProcess(process: VideoProcess): void {
    this.#camera.process(process)
  }

  stopCustomVideoProcess(): void {
    this.#camera.process(null)
  }

  /** Ends everything: devices, connection, timers and listeners. The page keeps showing the last pictures. */
  destroy(): void {
    for (const screen of this.#screens) screen.pause()
    this.#isOver = true
    this.#isPublishing = false
    this.#events.clear()
    this.#stopListening()
    clearInterval(this.#qualityTimer)
    this.#link.close()
    this.#camera.close()
    this.#microphone.close()
    this.#stopWaiting()
    this.#speaker.srcObject = null
  }

  #show(stream: MediaStream, element: HTMLVideoElement): void {
    element.muted = true
    element.playsInline = true
    element.autoplay = true
    element.disablePictureInPicture = true
    element.srcObject = stream
    this.#screens.add(element)
  }

  async #openCamera(): Promise<void> {
    if (!this.#isPublishing || !this.#isCameraOn) return
    const facingMode = this.#isFront ? 'user' : 'environment'
    await this.#camera.open({ ...videoPreset(this.room.videoQuality ?? 1), facingMode })
  }

  async #openMicrophone(): Promise<void> {
    if (!this.#isPublishing || this.#isMicMute) return
    await this.#microphone.open({ echoCancellation: true, noiseSuppression: true, autoGainControl: true })
  }

  #cameraChanged(track: MediaStreamTrack | null): void {
    if (this.#isOver) return
    for (const old of this.#preview.getTracks()) this.#preview.removeTrack(old)
    if (track) this.#preview.addTrack(track)
    this.#isCameraOn = track !== null
    this.#link.publish('video', track)
    this.#tellDevices()
    this.#events.emit('localCameraStateUpdate', this.#isCameraOn)
  }

  #microphoneChanged(track: MediaStreamTrack | null): void {
    if (track) track.enabled = !this.#isMicMute
    else this.#isMicMute = true
    this.#link.publish('audio', track)
    this.#tellDevices()
    this.#events.emit('localMicStateUpdate', !this.#isMicMute)
  }

  #tellDevices(): void {
    this.#link.tell({ camera: this.#isCameraOn, microphone: !this.#isMicMute })
  }

  #peerChanged(message: unknown): void {
    const { camera, microphone } = Object(message) as Record<string, unknown>
    this.#events.emit('remoteCameraStateUpdate', camera === true)
    this.#events.emit('remoteMicStateUpdate', microphone === true)
  }

  #receive(push: RelayPush): void {
    if (!this.#token) return void this.#early.push(push)
    const { token, signal } = push
    if (token === this.#token && signal.stream_id === this.room.playStreamId) this.#link.take(signal)
  }

  #receiveTrack(track: MediaStreamTrack): void {
    if (track.kind === 'video') return this.#peer.addTrack(track)
    this.#speaker.srcObject = new MediaStream([track])
    this.#playSound()
  }

  /** Starts the peer's sound. If the browser refuses that, as before the user's first tap, the next tap starts it. */
  #playSound(): void {
    this.#speaker.play().then(
      () => this.#events.emit('speakerStateUpdate', true),
      (error: DOMException) => {
        if (error.name !== 'NotAllowedError' || this.#isOver) return
        this.#events.emit('speakerStateUpdate', false)
        this.#stopWaiting = onNextTap(() => this.#playSound())
      },
    )
  }

  #stateChanged(state: RTCPeerConnectionState): void {
    this.#events.emit('roomStateUpdate', state)
    if (state === 'connected') {
      this.#events.emit('playerStreamEvent', this.#hasPlayed ? 'RetryPlaySuccess' : 'PlaySuccess')
      this.#hasPlayed = true
      this.#qualityTimer ??= setInterval(() => void this.#judgeQuality(), QUALITY_PAUSE)
    }
    if (this.#hasPlayed && (state === 'disconnected' || state === 'failed')) this.#setQuality('Die')
  }

  async #judgeQuality(): Promise<void> {
    const quality = this.#qualityMeter.judge(await this.#link.getStats())
    if (this.#link.isConnected) this.#setQuality(quality)
  }

  #setQuality(quality: Quality): void {
    if (quality !== this.#quality) this.#events.emit('networkQuality', (this.#quality = quality))
  }
}
