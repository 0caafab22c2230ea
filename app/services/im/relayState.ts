import { makeAutoObservable } from 'mobx'

/** Whether the message service can be reached. */
class RelayState {
  isReachable = true

  constructor() {
    makeAutoObservable(this)
  }
}

export const relayState = new RelayState()
