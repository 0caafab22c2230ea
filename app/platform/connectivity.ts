/** The state of the device's network connection. */
export const connectivity = {
  isOnline: (): boolean => navigator.onLine,

  /** The connection has gone, or is back. Returns how to stop listening. */
  onChange(listener: () => void): () => void {
    addEventListener('online', listener)
    addEventListener('offline', listener)
    return () => {
      removeEventListener('online', listener)
      removeEventListener('offline', listener)
    }
  },

  /** Resolves with the next report of a connection; fails when the signal ends first. */
  nextConnection(signal?: AbortSignal): Promise<void> {
    return new Promise((resolve, reject) => {
      addEventListener('online', () => resolve(), { once: true, signal })
      signal?.addEventListener('abort', () => reject(new DOMException('no longer waited for', 'AbortError')))
    })
  },
}
