import { VIDEO } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import type { CallAnswerInfo } from '@contract/records/signals'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { EventManager } from '@/core/events'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { type Arrival, Call } from './call'
import { endsAnswered, sendEnd } from './callEnds'

interface Signal {
  /** Of the call that it means. */
  id: number
  act(call: Call): void
  /** That call is neither held nor being placed. */
  miss?(): void
}

/** Holds the one call that there can be, and leads the server's signals to it. */
class CallManagerService {
  /** Null while there is no call. */
  call: Call | null = null
  /** Signals that overtake the reply to the own call. Null while none is being placed. */
  #early: Signal[] | null = null

  constructor() {
    makeAutoObservable(this, { call: observableRef }, { autoBind: true })
  }

  /** A call runs while its page is closed: the small window shows. */
  get isMinimized(): boolean {
    return this.call !== null && !Navigator.isCallPageOpen
  }

  /** Whether a call stands in the way of something. The user is told. */
  isBusy(): boolean {
    if (!this.call && !this.#early) return false
    Toast.show('当前还有未结束的通话哦', 'center')
    return true
  }

  /** Holds the call that the server makes of this request, and opens its page. */
  async place(request: () => Promise<CallInfo>): Promise<void> {
    const early: Signal[] = (this.#early = [])
    try {
      await endsAnswered()
      this.receive(await request())
    } finally {
      this.#early = null
      for (const { id, act, miss } of early) {
        if (this.call?.info.id === id) act(this.call)
        else miss?.()
      }
    }
  }

  /** Takes a call that rings or is connected, and opens its page. Nothing else comes in between while one is held. */
  receive(info: CallInfo, arrival?: Arrival): void {
    if (this.call) return
    const call = (this.call = new Call(info, arrival))
    call.atEnd(() => (this.call = null))
    call.atEnd(() => Navigator.isCallPageOpen && Navigator.backToRoot())
    call.atEnd(() => EventManager.emit('CALL_CLOSE'))
    this.maximize()
  }

  /** Hands a signal to the held call, if it means that one. `what` has happened to the call, for the log. */
  signal(what: string, id: number, act: Signal['act'], miss?: Signal['miss']): void {
    const { call } = this
    if (call?.info.id === id) act(call)
    else if (this.#early) this.#early.push({ id, act, miss })
    else if (miss) miss()
    else if (call) throw new Error(`收到通话${what}的id${id}与当前的id${call.info.id}不一致`)
  }

  /** The peer has accepted a call. One that nobody here waits for any more ends at once. */
  answered(answer: CallAnswerInfo): void {
    const { id } = answer
    const hangUp = () => void sendEnd(() => Net.callHangup({ call_type: VIDEO, id })).catch(() => {}) // the id decides
    this.signal('被接听', id, (call) => call.callBeAnswer(answer), hangUp)
  }

  /** Closes the call page. The call goes on. */
  minimize(): void {
    if (Navigator.topName !== 'CALL_MAIN_PAGE') return
    Navigator.pop()
    EventManager.emit('CALL_MINIMIZE')
  }

  /** Opens the call page, in place of the beauty page where that is open. */
  maximize(): void {
    if (!this.call || Navigator.isCallPageOpen) return
    if (Navigator.topName === 'EFFECTS_BEAUTY_SETTING') Navigator.replace('CALL_MAIN_PAGE', this.call)
    else void Navigator.push('CALL_MAIN_PAGE', this.call)
  }
}

export const CallManager = new CallManagerService()

atLogout(() => CallManager.call?.end())
