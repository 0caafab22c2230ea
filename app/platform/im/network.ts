import { RELAY_PATH } from '@contract/relay'
import { onLifecycle } from '../lifecycle'

export interface Socket {
  send(text: string): void
  close(): void
}

export interface SocketEvents {
  opened(): void
  received(text: string): void
  /** The socket has closed, or could not be opened. */
  closed(): void
}

/** The functions of the browser that the message service needs. Tests replace them. */
export interface Network {
  open(events: SocketEvents): Socket
  /** Calls `listener` when the network is back or the page is visible again. Returns a function that ends this. */
  onWake(listener: () => void): () => void
}

export const browserNetwork: Network = {
  open({ opened, received, closed }) {
    const socket = new WebSocket(`${location.origin.replace(/^http/, 'ws')}${RELAY_PATH}`)
    socket.addEventListener('open', opened)
    socket.addEventListener('message', ({ data }) => received(String(data)))
    socket.addEventListener('close', closed)
    return socket
  },

  onWake(listener) {
    addEventListener('online', listener)
    const stop = onLifecycle((state) => state === 'resumed' && listener())
    return () => {
      removeEventListener('online', listener)
      stop()
    }
  },
}
