/** The state of the device's network connection. */
export const connectivity = {
  isOnline: (): boolean => navigator.onLine,

  /** Calls `listener` when the connection is lost or back. Returns a function that ends this. */
  onChange(listener: () => void): () => void {
    addEventListener('online', listener)
    addEventListener('offline', listener)
    return () => {
      removeEventListener('online', listener)
      removeEventListener('offline', listener)
    }
  },

  /** Resolves when the device next comes online. Fails if `signal` aborts first. */
  nextConnection(signal?: AbortSignal): Promise<void> {
    return new Promise((resolve, reject) => {
      addEventListener('online', () => resolve(), { once: true, signal })
      signal?.addEventListener('abort', () => reject(new DOMException('no longer waited for', 'AbortError')))
    })
  },
}
