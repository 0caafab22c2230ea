/**
 * Whether this window has something for itself: then it keeps it as long as it lives. Where the browser knows no locks, or
 * refuses them, every window may have it.
 */
export const lockForWindow = (name: string): Promise<boolean> =>
  new Promise((resolve) => {
    if (!navigator.locks) return resolve(true)
    const request = navigator.locks.request(name, { ifAvailable: true }, (lock) => {
      resolve(lock !== null)
      return lock && new Promise(() => {})
    })
    request.catch(() => resolve(true))
  })
