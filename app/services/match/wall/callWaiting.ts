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
 * A woman waits for calls from the wall. Her wait ends with a call, when the app is hidden and with the session. A stop
 * also ends a start that is still on its way.
 */
class CallWaitingService {
  /** The server knows of the wait. */
  isWaitOpen = false
  /** Names the wait that runs or starts. */
  #wait: symbol | null = null
  #timer = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
    // Also when none runs here: the last stop may have got lost.
    EventManager.on('APPO_PAGE_STOP_WAIT', () => Global.sex === FEMALE && this.stopHeart())
    atLogout(() => this.#end())
    // The server has ended it for the window that has taken over.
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
      // Without an answer the server may have taken it all the same.
      if (!(error instanceof ServerRefusal)) this.#tellStop()
      return tellFailure(error)
    }
    // Whoever has stopped meanwhile may have been overtaken by the start.
    if (this.#wait !== wait) return this.#tellStop()
    this.isWaitOpen = true
    this.#timer = window.setInterval(() => void this.#beat(wait), HEARTBEAT)
  }

  stopHeart(): void {
    this.#end()
    this.#tellStop()
  }

  /** One that gets lost is followed by the next; one that is refused was the last. */
  async #beat(wait: symbol): Promise<void> {
    try {
      await Net.startWaitHeart()
      if (this.#wait !== wait) this.#tellStop()
    } catch (error) {
      if (this.#wait !== wait || !(error instanceof ServerRefusal)) return
      this.#end()
      Toast.show('等待已结束,请重新开启', 'center')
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
