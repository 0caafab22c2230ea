import { reaction } from 'mobx'
import { appState } from '../main/appState'
import { Conversations } from './conversations'
import { relayState } from './relayState'

/**
 * Messages of this peer are on the screen: they are read while somebody can see them. `latest` names the newest one that
 * he has sent, or null when nothing may count as read. Returns how to stop.
 */
export const readWhileShown = (peer: number | string, latest: () => string | null): (() => void) =>
  reaction(
    () => (appState.isVisible && relayState.isReachable ? latest() : null),
    (message) => message !== null && void Conversations.markC2CMessageAsRead(peer),
    { fireImmediately: true },
  )
