import { FEMALE } from '@contract/codes'
import { TransportFailure } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { relayState } from '../im/relayState'
import { Net } from '../net'
import { UserModel } from '../mine/userModel'
import type { Call } from './call'

const SECOND = 1000
const HEARTBEAT = 5 * SECOND
/** Milliseconds until a lost heartbeat is repeated. The server ends the call if a side is silent for too long. */
const REPEAT = SECOND
/** Milliseconds without an answer after which the call ends here. By then the server has ended it for the peer. */
const SILENCE = 15 * SECOND
const FACE_REPORT = 3 * SECOND
const FACE_REPORTS = 6

/** `group_flg` of the women whose video is checked for a face. */
const CHECKED = 1

/** Sends the heartbeats of a call, and ends the call when the server can no longer be reached. */
export class CallPulse {
  #heard = Date.now()
  readonly #watch = window.setInterval(() => this.#listen(), SECOND)
  /** Timer of the next heartbeat. */
  #heartbeat: number | undefined
  #faces = 0

  constructor(private readonly call: Call) {}

  /** Starts the heartbeats, and reports to the server that the peer is connected or reconnected. */
  start(): void {
    if (this.#heartbeat === undefined) this.#beat()
    this.#report(Net.startDetection(this.call.ids))
    const { sex, group_flg } = UserModel.userInfo ?? {}
    if (this.call.isVideo && sex === FEMALE && group_flg === CHECKED && !this.#faces) this.#reportFaces()
  }

  dispose(): void {
    clearTimeout(this.#heartbeat)
    for (const timer of [this.#watch, this.#faces]) clearInterval(timer)
  }

  #beat(): void {
    this.#beatIn(HEARTBEAT)
    Net.callHeart(this.call.ids).then(
      () => (this.#heard = Date.now()),
      (error) => {
        this.call.refused(error)
        if (error instanceof TransportFailure) this.#beatIn(REPEAT)
      },
    )
  }

  #beatIn(time: number): void {
    clearTimeout(this.#heartbeat)
    if (this.call.state !== null) this.#heartbeat = window.setTimeout(() => this.#beat(), time)
  }

  #reportFaces(): void {
    let left = FACE_REPORTS
    const report = () => {
      this.#report(Net.faceDetection({ ...this.call.ids, status: 1 }))
      if (--left > 0) return
      clearInterval(this.#faces)
      this.#faces = 0
    }
    this.#faces = window.setInterval(report, FACE_REPORT)
    report()
  }

  /** Ends the call if the server replies to a report that the call is over. Lost reports are not repeated. */
  #report(sent: Promise<unknown>): void {
    sent.catch(this.call.refused)
  }

  #listen(): void {
    const { isReachable } = relayState
    // No heartbeats are sent while the call rings: the connection to the message service is watched instead.
    if (isReachable && this.call.state !== 'ING') this.#heard = Date.now()
    if (isReachable || Date.now() - this.#heard < SILENCE) return
    Toast.show('网络异常，通话已结束')
    this.call.end()
  }
}
