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
  /** Of the call that it means. */
  id: number
  act(call: Call): void
  /** That call is neither held nor being placed. */
  miss?(): void
}

/** The later record of the call takes its place. */
const notify = ({ peer, isVideo }: Call) =>
  showNotification({
    title: peer.nickname,
    body: isVideo ? '[视频通话]' : '[语音通话]',
    tag: String(peer.id),
  })

/** Holds the one call that there can be, and leads the server's signals to it. */
class CallManagerService {
  /** Null while there is no call. */
  call: Call | null = null
  /** The id of the newest match that was held. */
  #lastMatch = 0
  /** Signals that overtake the reply to the own call. Null while none is being placed. */
  #early: Signal[] | null = null

  constructor() {
    makeAutoObservable(this, { call: observableRef }, { autoBind: true })
  }

  /** A call runs while its page is closed: the small window shows. */
  get isMinimized(): boolean {
    return this.call !== null && !Navigator.isCallPageOpen
  }

  /** Whether a call, or the search for one, stands in the way of something. The user is told. */
  isBusy(): boolean {
    const hasCall = this.call !== null || this.#early !== null
    if (!hasCall && !VideoFlipManager.isCalling) return false
    Toast.show(hasCall ? '当前还有未结束的通话哦' : '当前正在进行通话匹配哦', 'center')
    return true
  }

  /** Whether this match has been taken here: both a signal and a reply may bring it. */
  hasHeld(id: number): boolean {
    return this.#lastMatch === id
  }

  /** Holds the call that the server makes of this request, and opens its page. */
  async place(request: () => Promise<CallInfo>, arrival?: Arrival): Promise<void> {
    const early: Signal[] = (this.#early = [])
    try {
      await endsAnswered()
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

  /** Takes a call that rings or is connected, and opens its page. Nothing else comes in between while one is held. */
  receive(info: CallInfo, arrival?: Arrival): void {
    // A call that was declined rings again here while the server does not know of it.
    if (this.call || isEnding(info.id)) return
    const call = (this.call = new Call(info, arrival))
    if (arrival?.isGrab) {
      this.#lastMatch = info.id
      this.#takeSwitches(call)
    }
    GrabChatManager.end()
    VideoFlipManager.end()
    call.atEnd(() => (this.call = null))
    call.atEnd(() => Navigator.isCallPageOpen && Navigator.backToRoot())
    call.atEnd(() => EventManager.emit('CALL_CLOSE'))
    if (call.state !== 'CALL' && !appState.isVisible) notify(call)
    this.maximize()
  }

  /** The user has chosen on the match page what of him is seen and heard at first. */
  #takeSwitches({ isVideo, media }: Call): void {
    if (isVideo && !GrabChatManager.isCameraOn) void media.enableCamera(false)
    if (!GrabChatManager.isMicrophoneOn) void media.muteMicrophone()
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
    const hangUp = () =>
      void sendEnd(id, (options) => Net.callHangup({ call_type: VIDEO, id }, options)).catch(() => {}) // the id decides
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
