export type AppState = 'resumed' | 'paused' | 'detached'

export const isPageVisible = (): boolean => document.visibilityState === 'visible'

/**
 * Calls `listener` when the page is hidden (paused), visible again (resumed) or closing (detached). Returns a function
 * that ends this.
 */
export function onLifecycle(listener: (state: AppState) => void): () => void {
  const ended = new AbortController()
  const { signal } = ended
  document.addEventListener('visibilitychange', () => listener(isPageVisible() ? 'resumed' : 'paused'), {
    signal,
  })
  addEventListener('pagehide', () => listener('detached'), { signal })
  return () => ended.abort()
}

/** Runs `action` immediately if this window has the focus, otherwise when it gets the focus. */
export function whenInUse(action: () => void): void {
  if (document.hasFocus()) action()
  else addEventListener('focus', action, { once: true })
}
