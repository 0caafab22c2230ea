import { reaction } from 'mobx'
import { appState } from '../main/appState'
import { Conversations } from './conversations'
import { relayState } from './relayState'

/**
 * Marks a peer's messages as read while the user can see them. `latest` returns the id of the peer's newest message
 * (empty if there is none), or null if nothing may be marked as read. Returns a function that ends this.
 */
export const readWhileShown = (peer: number | string, latest: () => string | null): (() => void) =>
  reaction(
    () => (appState.isVisible && relayState.isReachable ? latest() : null),
    (message) => message !== null && void Conversations.markC2CMessageAsRead(peer),
    { fireImmediately: true },
  )
