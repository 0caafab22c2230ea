/**
 * Takes the lock `name` for this window, until the page is closed or reloaded. False if this or another window already
 * has the lock. If the browser has no locks, or refuses them, the result is always true.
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
