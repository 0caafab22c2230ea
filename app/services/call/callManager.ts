import { VIDEO } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import type { CallAnswerInfo } from '@contract/records/signals'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { EventManager } from '@/core/events'
import { Declined } from '@/core/net/failures'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { showNotification } from '@/platform/notifications'
import { appState } from '../main/appState'
import { GrabChatManager } from '../match/grabChatManager'
import { VideoFlipManager } from '../match/videoFlipManager'
import { Net } from '../net'
import { type Arrival, Call } from './call'
import { endsAnswered, isEnding, sendEnd } from './callEnds'

interface Signal {
  /** Id of the call that the signal is about. */
  id: number
  act(call: Call): void
  /** Runs instead of `act` if that call is not open here. */
  miss?(): void
}

/**
 * Shows a notification of the call. When the call is over, a chat message records it, whose notification has the same
 * tag and replaces this one.
 */
const notify = ({ peer, isVideo }: Call) =>
  showNotification({
    title: peer.nickname,
    body: isVideo ? '[视频通话]' : '[语音通话]',
    tag: String(peer.id),
  })

/** Holds the current call (there is never more than one) and passes the server's signals on to it. */
class CallManagerService {
  /** Null while there is no call. */
  call: Call | null = null
  /** Id of the latest call that came from a match. */
  #lastMatch = 0
  /**
   * Signals that arrive while a call is being placed: they may be about that call, whose id is only known from the
   * reply. Null at other times.
   */
  #early: Signal[] | null = null

  constructor() {
    makeAutoObservable(this, { call: observableRef }, { autoBind: true })
  }

  /** Whether there is a call whose page is closed. A small window then shows the call. */
  get isMinimized(): boolean {
    return this.call !== null && !Navigator.isCallPageOpen
  }

  /** Whether the user is in a call, or calling several women. If so, a toast says so. */
  isBusy(): boolean {
    const hasCall = this.call !== null || this.#early !== null
    if (!hasCall && !VideoFlipManager.isCalling) return false
    Toast.show(hasCall ? '当前还有未结束的通话哦' : '当前正在进行通话匹配哦', 'center')
    return true
  }

  /** Whether this matched call was already opened. Both a signal and a reply may report the same call. */
  hasHeld(id: number): boolean {
    return this.#lastMatch === id
  }

  /** Sends the request for a call, and opens the call that the server returns. */
  async place(request: () => Promise<CallInfo>, arrival?: Arrival): Promise<void> {
    const early: Signal[] = (this.#early = [])
    try {
      await endsAnswered(() => this.call !== null)
      if (this.call) throw new Declined('another call has come meanwhile')
      const info = await request()
      if (!this.hasHeld(info.id)) this.receive(info, arrival)
    } finally {
      this.#early = null
      for (const { id, act, miss } of early) {
        if (this.call?.info.id === id) act(this.call)
        else miss?.()
      }
    }
  }

  /** Opens a call that rings or is already connected. Does nothing while there is another call. */
  receive(info: CallInfo, arrival?: Arrival): void {
    // Until the server knows that the user has declined a call, it may signal the same call again.
    if (this.call || isEnding(info.id)) return
    const call = (this.call = new Call(info, arrival))
    if (arrival?.isGrab) {
      this.#lastMatch = info.id
      this.#takeSwitches(call)
    }
    GrabChatManager.end()
    VideoFlipManager.end()
    call.atEnd(() => (this.call = null))
    call.atEnd(() => Navigator.isCallPageOpen && Navigator.backToRoot({ isAfterCall: true }))
    call.atEnd(() => EventManager.emit('CALL_CLOSE'))
    if (call.state !== 'CALL' && !appState.isVisible) notify(call)
    this.maximize()
  }

  /** Switches camera and microphone as the user has set them on the match page. */
  #takeSwitches({ isVideo, media }: Call): void {
    if (isVideo && !GrabChatManager.isCameraOn) void media.enableCamera(false)
    if (!GrabChatManager.isMicrophoneOn) void media.muteMicrophone()
  }

  /**
   * Passes a signal on to the current call, or runs `miss` if the signal is about another one. `what` names the event
   * in the error message.
   */
  signal(what: string, id: number, act: Signal['act'], miss?: Signal['miss']): void {
    const { call } = this
    if (call?.info.id === id) act(call)
    else if (this.#early) this.#early.push({ id, act, miss })
    else if (miss) miss()
    else if (call) throw new Error(`收到通话${what}的id${id}与当前的id${call.info.id}不一致`)
  }

  /** Connects a call that the peer has accepted. If the user has already given it up, ends it immediately. */
  answered(answer: CallAnswerInfo): void {
    const { id } = answer
    // Only the id matters here, not `call_type`.
    const hangUp = () =>
      void sendEnd(id, (options) => Net.callHangup({ call_type: VIDEO, id }, options)).catch(() => {})
    this.signal('被接听', id, (call) => call.callBeAnswer(answer), hangUp)
  }

  /** Closes the call page. The call goes on. */
  minimize(): void {
    if (Navigator.topName !== 'CALL_MAIN_PAGE') return
    Navigator.pop()
    EventManager.emit('CALL_MINIMIZE')
  }

  /** Opens the call page. If the beauty page is open, it is replaced. */
  maximize(): void {
    if (!this.call || Navigator.isCallPageOpen) return
    if (Navigator.topName === 'EFFECTS_BEAUTY_SETTING') Navigator.replace('CALL_MAIN_PAGE', this.call)
    else void Navigator.push('CALL_MAIN_PAGE', this.call)
  }
}

export const CallManager = new CallManagerService()

atLogout(() => CallManager.call?.end())
