import { FREE_TIME, RefusalCode, VIDEO } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import type { CallAnswerInfo, CallFaceDetectionClose, CallTimeResetInfo } from '@contract/records/signals'
import { makeAutoObservable } from 'mobx'
import { Global } from '@/core/global'
import { ServerRefusal } from '@/core/net/failures'
import { parseTime } from '@/core/time'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { reportError } from '@/platform/crashReporter'
import { onLifecycle } from '@/platform/lifecycle'
import { keepScreenOn } from '@/platform/wakeLock'
import { imClient } from '../im/imClient'
import { Net } from '../net'
import { SoundManager } from '../media/soundManager'
import { tellFailure } from '../tellFailure'
import { UserStatusManager } from '../mine/userStatusManager'
import { VoicePlayer } from '../media/voicePlayer'
import { CallChat } from './callChat'
import { type EndRequest, sendEnd } from './callEnds'
import { CallClock } from './callClock'
import { CallMedia } from './callMedia'
import { CallPulse } from './callPulse'
import { requestForAnswer } from './devices'

/**
 * CALL: rings at the peer. BECALL: rings here. BEINVITED: rings here, with the price on the screen, since the one who
 * is called pays. ING: connected.
 */
export type CallState = 'CALL' | 'BECALL' | 'BEINVITED' | 'ING'

/** What is known of a new call besides its `CallInfo`. */
export interface Arrival {
  isInvited?: boolean
  /** The server has matched the two: the call is connected from the start, without ringing. */
  isGrab?: boolean
  /** The call begins with the user's camera switched off. */
  isCameraOff?: boolean
  /** The call costs more than the price that the caller was shown before it. */
  isDearer?: boolean
}

interface CallPeer {
  id: number
  nickname: string
  avatar: string
}

const ORDINARY = 1
const MATCHED = 2

/** Refusals that mean that the call is over. */
const OVER: number[] = [RefusalCode.CALL_OVER, RefusalCode.MATCH_TAKEN]

/** One call, from its first ring until `end`, which stops everything that belongs to it. */
export class Call {
  /** Null once the call is over. */
  state: CallState | null
  /** The browser blocks the ringtone until the user taps: the page asks for a tap. */
  isRingBlocked = false
  readonly isGrab: boolean
  /** The price is higher than the caller was shown before the call: the page shows it while it rings. */
  readonly isDearer: boolean
  readonly peer: CallPeer
  readonly media: CallMedia
  readonly clock = new CallClock()
  readonly chat: CallChat
  #answer: CallAnswerInfo | null = null
  #isAnswering = false
  #isLeaving = false
  /** Whether the user has tried to leave the call, but the server has not ended it. */
  #hasTriedToLeave = false
  readonly #pulse: CallPulse
  readonly #ends: (() => void)[]

  constructor(
    readonly info: CallInfo,
    { isInvited, isGrab = false, isCameraOff, isDearer = false }: Arrival = {},
  ) {
    const { from_user_id: caller, to_user_id: callee, from_user, to_user } = info
    const isCaller = caller === Global.profile.id
    const [id, user] = isCaller ? [callee, to_user] : [caller, from_user]
    this.peer = { id, nickname: String(user?.nickname ?? ''), avatar: String(user?.avatar ?? '') }
    this.isGrab = isGrab
    this.isDearer = isDearer
    this.state = isInvited ? 'BEINVITED' : isCaller ? 'CALL' : 'BECALL'
    const [out, back] = [`${caller}-${callee}`, `${callee}-${caller}`]
    this.media = new CallMedia(
      {
        roomId: out,
        publishStreamId: isCaller ? out : back,
        playStreamId: isCaller ? back : out,
        isCaller,
        isVideo: this.isVideo,
      },
      () => this.#played(),
    )
    this.chat = new CallChat(id)
    makeAutoObservable(
      this,
      {
        info: false,
        isGrab: false,
        isDearer: false,
        peer: false,
        media: false,
        clock: false,
        chat: false,
        ids: false,
      },
      { autoBind: true },
    )
    this.#pulse = new CallPulse(this)
    this.#ends = [
      this.media.dispose,
      this.clock.dispose,
      this.chat.dispose,
      () => this.#pulse.dispose(),
      SoundManager.stopRing,
      () => UserStatusManager.resetAccountInfo(),
      onLifecycle((state) => state === 'detached' && this.#leaveAtOnce()),
      imClient.on('kicked_offline', this.end),
    ]
    VoicePlayer.fprStop()
    this.chat.start()
    if (isCameraOff) void this.media.enableCamera(false)
    if (isGrab) this.#connect()
    else SoundManager.playRing((isBlocked) => (this.isRingBlocked = isBlocked))
  }

  get isVideo(): boolean {
    return this.info.call_type === VIDEO
  }

  /** Whether the call opens the user's camera now. Other pages then close it: many phones cannot open it twice. */
  get isOpeningCamera(): boolean {
    return this.state === 'ING' && this.media.isCameraOn && !this.media.isPreviewReady
  }

  get isRingingHere(): boolean {
    return this.state === 'BECALL' || this.state === 'BEINVITED'
  }

  /** Coins a minute. */
  get coin(): number {
    return this.#answer?.coin ?? this.info.coin
  }

  /** The line about the price that is shown while the call rings. */
  get priceLine(): string {
    const { free, coin } = this.info
    if (free) return '恭喜您获得免费通话'
    return coin === 0 ? '免费通话,放心接听哦~' : `本次通话将收费:${coin}金豆/分钟`
  }

  /** Names the call in heartbeats and face checks. `call_type`: ordinary or matched. `type`: video or voice. */
  get ids() {
    const { id, call_type: type } = this.info
    return { call_type: this.isGrab ? MATCHED : ORDINARY, id, type }
  }

  /** Accepts the call that rings here. If that fails, the call goes on ringing, unless the server says it is over. */
  async answer(): Promise<void> {
    if (!this.isRingingHere || this.#isAnswering) return
    this.#isAnswering = true
    const isWanted = () => this.isRingingHere && !this.#isLeaving
    try {
      await requestForAnswer(this.isVideo, isWanted)
      if (!isWanted()) return
      const { id, call_type, from_user_id } = this.info
      const answer = await Net.callAnswer({ to_user_id: from_user_id, call_type, id })
      if (isWanted()) this.#connect(answer)
    } catch (error) {
      this.refused(error)
      if (isWanted()) tellFailure(error)
    } finally {
      this.#isAnswering = false
    }
  }

  /** Declines the call that rings here. */
  async rejectCall(): Promise<void> {
    if (this.isRingingHere) await this.#leave()
  }

  /** Cancels the user's own call while it rings at the peer. */
  async cancelCall(): Promise<void> {
    if (this.state === 'CALL') await this.#leave()
  }

  /** Ends the connected call, if the user confirms it. */
  async hangup(): Promise<void> {
    if (this.state !== 'ING') return
    if (await Popup.showCallHangupWarnPopup(this)) await this.#leave()
  }

  /** Connects the call, which the peer has accepted. */
  callBeAnswer(answer: CallAnswerInfo): void {
    if (this.state === 'CALL' && !this.#isLeaving) this.#connect(answer)
  }

  handlCallTimeReset(times: CallTimeResetInfo): void {
    if (this.state === 'ING') this.clock.reset(times)
  }

  /**
   * Handles the signal that the video of one side shows no face. That side is warned; the other side, `active_user_id`,
   * may end the call.
   */
  async handleFaceDetectionClose(warning: CallFaceDetectionClose): Promise<void> {
    if (this.state !== 'ING') return
    if (warning.active_user_id !== Global.profile.id)
      return void Popup.showCallNofaceFemaleWarnPopup(warning, this)
    if (!(await Popup.showCallNofaceMaleWarnPopup(warning, this))) return
    try {
      await Net.faceDetectionHangup({ ...this.ids, token: warning.ex })
    } catch (error) {
      this.refused(error)
      tellFailure(error)
    }
  }

  /** Ends the call here if the server has refused a request because the call is over. */
  refused(error: unknown): void {
    if (!(error instanceof ServerRefusal) || !OVER.includes(error.code) || this.state === null) return
    this.end()
    // An open toast shows the reason that the server has signalled, which says more.
    if (!Toast.current) Toast.show(error.reason)
  }

  /** Registers a function that runs when the call ends. */
  atEnd(stop: () => void): void {
    this.#ends.push(stop)
  }

  /** Ends the call on this device, without telling the server. */
  end(): void {
    if (this.state === null) return
    this.state = null
    for (const stop of this.#ends) {
      try {
        stop()
      } catch (error) {
        reportError(error)
      }
    }
  }

  #connect(answer: CallAnswerInfo | null = null): void {
    this.#answer = answer
    this.state = 'ING'
    SoundManager.stopRing()
    this.atEnd(keepScreenOn())
    this.media.connect().catch(this.refused)
  }

  /** Starts the clock and the heartbeats, when the peer is connected or reconnected. */
  #played(): void {
    const { sell_over_time: freeUntil } = this.#answer ?? this.info
    const hasFreeTime = this.#answer ? this.#answer.free >= FREE_TIME : this.info.free
    this.clock.start(hasFreeTime ? parseTime(freeUntil) : null)
    this.#pulse.start()
    UserStatusManager.resetAccountInfoNow()
    UserStatusManager.resetAccountOtherInfo()
  }

  /**
   * Ends the call for both sides. If the server does not answer, the call ends here, and `sendEnd` goes on telling the
   * server. If the server does not end it, the call goes on, but the user's next try ends it here.
   */
  async #leave(): Promise<void> {
    if (this.#isLeaving || this.state === null) return
    this.#isLeaving = true
    try {
      const answer = await sendEnd(this.info.id, this.#endRequest())
      if (!answer || answer.id === this.info.id) return this.end()
      console.warn(`挂断通话返回的id${answer.id}与当前的id${this.info.id}不一致`)
    } catch (error) {
      this.refused(error)
    } finally {
      this.#isLeaving = false
    }
    if (this.#hasTriedToLeave) this.end()
    this.#hasTriedToLeave = true
  }

  /** Ends the call while the app is being closed, without waiting for an answer. */
  #leaveAtOnce(): void {
    this.#endRequest()({ keepalive: true }).catch(() => {})
    this.end()
  }

  /** The request that ends the call in its present state. */
  #endRequest(): EndRequest {
    const { id, call_type } = this.info
    if (this.state === 'CALL') return (options) => Net.callCancel({ call_type, id }, options)
    if (this.state !== 'ING') return (options) => Net.callReject({ call_type, id }, options)
    if (this.isGrab) return (options) => Net.grabHangup({ type: call_type, id }, options)
    return (options) => Net.callHangup({ call_type, id }, options)
  }
}
