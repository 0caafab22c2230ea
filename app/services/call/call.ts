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
 * CALL: rings at the peer. BECALL: rings here. BEINVITED: rings here, and the one who is called hears the price.
 * ING: connected.
 */
export type CallState = 'CALL' | 'BECALL' | 'BEINVITED' | 'ING'

/** How a call comes in. */
export interface Arrival {
  isInvited?: boolean
  /** The server has brought the two together: they are connected at once. */
  isGrab?: boolean
  /** The user does not want to be seen at first. */
  isCameraOff?: boolean
  /** It costs the caller more than he was shown. */
  isDearer?: boolean
}

interface CallPeer {
  id: number
  nickname: string
  avatar: string
}

const ORDINARY = 1
const MATCHED = 2

/** The server does not know the call any more. */
const OVER: number[] = [RefusalCode.CALL_OVER, RefusalCode.MATCH_TAKEN]

/** One call, from its first ring until `end`, which stops everything that belongs to it. */
export class Call {
  /** Null once the call is over. */
  state: CallState | null
  /** The browser plays no sound before the first tap: ask for one. */
  isRingBlocked = false
  readonly isGrab: boolean
  /** The caller is told the price while it rings: it is higher than what he was shown. */
  readonly isDearer: boolean
  readonly peer: CallPeer
  readonly media: CallMedia
  readonly clock = new CallClock()
  readonly chat: CallChat
  #answer: CallAnswerInfo | null = null
  #isAnswering = false
  #isLeaving = false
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
    if (isCameraOff) void this.media.enableCamera(false)
    if (isGrab) this.#connect()
    else SoundManager.playRing((isBlocked) => (this.isRingBlocked = isBlocked))
  }

  get isVideo(): boolean {
    return this.info.call_type === VIDEO
  }

  get isRingingHere(): boolean {
    return this.state === 'BECALL' || this.state === 'BEINVITED'
  }

  /** Coins a minute. */
  get coin(): number {
    return this.#answer?.coin ?? this.info.coin
  }

  /** What is told of the price while it rings. */
  get priceLine(): string {
    const { free, coin } = this.info
    if (free) return '恭喜您获得免费通话'
    return coin === 0 ? '免费通话,放心接听哦~' : `本次通话将收费:${coin}金豆/分钟`
  }

  /** How reports name the call: the kind goes by the name of the type. */
  get ids() {
    const { id, call_type: type } = this.info
    return { call_type: this.isGrab ? MATCHED : ORDINARY, id, type }
  }

  /** Accepts what rings here. When that fails it rings on. */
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

  /** Declines what rings here. */
  async rejectCall(): Promise<void> {
    if (this.isRingingHere) await this.#leave()
  }

  /** Gives up while it rings at the peer. */
  async cancelCall(): Promise<void> {
    if (this.state === 'CALL') await this.#leave()
  }

  /** Ends the connected call after a question. */
  async hangup(): Promise<void> {
    if (this.state !== 'ING') return
    if (await Popup.showCallHangupWarnPopup(this)) await this.#leave()
  }

  /** The peer has accepted. */
  callBeAnswer(answer: CallAnswerInfo): void {
    if (this.state === 'CALL' && !this.#isLeaving) this.#connect(answer)
  }

  handlCallTimeReset(times: CallTimeResetInfo): void {
    if (this.state === 'ING') this.clock.reset(times)
  }

  /** The server finds no face in one of the pictures. The one who looks at it may end the call. */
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

  /** The server has refused something that concerns this call. It may be over. */
  refused(error: unknown): void {
    if (!(error instanceof ServerRefusal) || !OVER.includes(error.code) || this.state === null) return
    this.end()
    // The reason that the server has signalled says more.
    if (!Toast.current) Toast.show(error.reason)
  }

  /** Registers what else stops with the call. */
  atEnd(stop: () => void): void {
    this.#ends.push(stop)
  }

  /** Ends the call on this device. Tells nobody. */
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
    this.chat.start()
    this.atEnd(keepScreenOn())
    this.media.connect().catch(this.refused)
  }

  /** The connection to the peer stands, or stands again. */
  #played(): void {
    const { sell_over_time: freeUntil } = this.#answer ?? this.info
    const hasFreeTime = this.#answer ? this.#answer.free >= FREE_TIME : this.info.free
    this.clock.start(hasFreeTime ? parseTime(freeUntil) : null)
    this.#pulse.start()
    UserStatusManager.resetAccountInfoNow()
    UserStatusManager.resetAccountOtherInfo()
  }

  /** Ends the call for both sides. Where the server does not answer it ends here all the same, and there later. */
  async #leave(): Promise<void> {
    if (this.#isLeaving || this.state === null) return
    this.#isLeaving = true
    try {
      const answer = await sendEnd(this.info.id, this.#endRequest())
      if (!answer || answer.id === this.info.id) this.end()
      else console.warn(`挂断通话返回的id${answer.id}与当前的id${this.info.id}不一致`)
    } catch (error) {
      this.refused(error)
    } finally {
      this.#isLeaving = false
    }
  }

  /** The page closes: there is no time to wait for an answer. */
  #leaveAtOnce(): void {
    this.#endRequest()({ keepalive: true }).catch(() => {})
    this.end()
  }

  /** What ends the call as far as it has come by now. */
  #endRequest(): EndRequest {
    const { id, call_type } = this.info
    if (this.state === 'CALL') return (options) => Net.callCancel({ call_type, id }, options)
    if (this.state !== 'ING') return (options) => Net.callReject({ call_type, id }, options)
    if (this.isGrab) return (options) => Net.grabHangup({ type: call_type, id }, options)
    return (options) => Net.callHangup({ call_type, id }, options)
  }
}
