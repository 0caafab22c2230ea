import { FEMALE } from '@contract/codes'
import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { ServerRefusal } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { endsAnswered } from '../../call/callEnds'
import { CallManager } from '../../call/callManager'
import { imClient } from '../../im/imClient'
import { Net } from '../../net'
import { tellFailure } from '../../tellFailure'
import { untilHeard } from '../untilHeard'

const HEARTBEAT = 10_000

/**
 * A woman's wait for calls from the wall. It ends when a call begins, when the app is hidden, and with the session. It
 * can be stopped even before the server has answered the start.
 */
class CallWaitingService {
  /** The server knows of the wait. */
  isWaitOpen = false
  /**
   * Identifies the wait that is running or starting, so that late replies to an earlier one are ignored. Null if there
   * is none.
   */
  #wait: symbol | null = null
  #timer = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
    // Sends the request to stop even if no wait is running here, since the last such request may have got lost.
    EventManager.on('APPO_PAGE_STOP_WAIT', () => Global.sex === FEMALE && this.stopHeart())
    atLogout(() => this.#end())
    // Another window of the user has taken over: the server has ended the wait.
    imClient.on('kicked_offline', () => this.#end())
  }

  async startWaitHeart(): Promise<void> {
    if (this.#wait || CallManager.isBusy()) return
    const wait = (this.#wait = Symbol('wait'))
    try {
      await endsAnswered()
      if (this.#wait !== wait) return
      await Net.startWaitHeart()
    } catch (error) {
      if (this.#wait === wait) this.#end()
      // If the answer was lost, the wait may have started on the server.
      if (!(error instanceof ServerRefusal)) this.#tellStop()
      return tellFailure(error)
    }
    // If the wait was stopped meanwhile, the stop may have reached the server before the start: it is sent again.
    if (this.#wait !== wait) return this.#tellStop()
    this.isWaitOpen = true
    this.#timer = window.setInterval(() => void this.#beat(wait), HEARTBEAT)
  }

  stopHeart(): void {
    this.#end()
    this.#tellStop()
  }

  /** Sends a heartbeat. If it gets lost, the next one follows; if the server refuses it, the wait is over. */
  async #beat(wait: symbol): Promise<void> {
    try {
      await Net.startWaitHeart()
      if (this.#wait !== wait) this.#tellStop()
    } catch (error) {
      if (this.#wait !== wait || !(error instanceof ServerRefusal)) return
      this.#end()
      Toast.show(`等待已结束：${error.reason}`, 'center')
    }
  }

  #end(): void {
    this.#wait = null
    clearInterval(this.#timer)
    this.isWaitOpen = false
  }

  #tellStop(): void {
    const hasEnded = () => this.#wait === null
    if (hasEnded()) void untilHeard(() => Net.closeWaitHeart(undefined, { keepalive: true }), hasEnded)
  }
}

export const CallWaiting = new CallWaitingService()
