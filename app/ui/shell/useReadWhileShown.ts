import { reaction } from 'mobx'
import { useContext, useLayoutEffect } from 'react'
import { layers } from '@/navigation/layers'
import { Conversations } from '@/services/im/conversations'
import { relayState } from '@/services/im/relayState'
import { appState } from '@/services/main/appState'
import { LayerContext } from './useLayer'

/**
 * Marks a peer's messages as read while the user can see them: no page, popup or other window covers the component.
 * `latest` returns the id of the newest message, or null if it is not on the screen.
 */
export function useReadWhileShown(peer: number | string, latest: () => string | null): void {
  const layer = useContext(LayerContext)
  useLayoutEffect(
    () =>
      reaction(
        () => (appState.isVisible && relayState.isReachable && layers.top === layer ? latest() : null),
        (message) => message !== null && void Conversations.markC2CMessageAsRead(peer),
        { fireImmediately: true },
      ),
    [layer, peer, latest],
  )
}
