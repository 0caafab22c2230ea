import { FEMALE } from '@contract/codes'
import { TransportFailure } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { relayState } from '../im/relayState'
import { Net } from '../net'
import { UserModel } from '../mine/userModel'
import type { Call } from './call'

const SECOND = 1000
const HEARTBEAT = 5 * SECOND
/** After a heartbeat without an answer. The server gives up on a side that is silent for too long. */
const REPEAT = SECOND
/** After so long without an answer the server has ended the call for the peer, so it ends here too. */
const SILENCE = 15 * SECOND
const FACE_REPORT = 3 * SECOND
const FACE_REPORTS = 6

/** Women whose picture the server looks at. */
const CHECKED = 1

/** Tells the server that this side of a call is there, and ends the call when nobody can be reached any more. */
export class CallPulse {
  #heard = Date.now()
  readonly #watch = window.setInterval(() => this.#listen(), SECOND)
  /** Until the next heartbeat. */
  #heartbeat: number | undefined
  #faces = 0

  constructor(private readonly call: Call) {}

  /** The peer is there, or there again. */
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

  /** The next report makes up for one that gets lost. */
  #report(sent: Promise<unknown>): void {
    sent.catch(this.call.refused)
  }

  #listen(): void {
    const { isReachable } = relayState
    // Heartbeats begin with the connection to the peer. Until then the message service is all there is.
    if (isReachable && this.call.state !== 'ING') this.#heard = Date.now()
    if (isReachable || Date.now() - this.#heard < SILENCE) return
    Toast.show('网络异常，通话已结束')
    this.call.end()
  }
}
