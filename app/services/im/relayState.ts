import { observable } from 'mobx'

/** Whether the message service can be reached. */
export const relayState = observable({ isReachable: true })
