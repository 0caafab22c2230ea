import type { Door } from './door'
import { type RouteName, routes } from './routeTable'

/** Fetches the code of screens that the user is likely to open next, while nothing else is going on. */
export function preload(...screens: (RouteName | Door<object>)[]): void {
  const idle = window.requestIdleCallback ?? ((run: () => void) => setTimeout(run, 500))
  idle(() => {
    for (const screen of screens) {
      const door = typeof screen === 'string' ? routes[screen] : screen
      // A screen that cannot be fetched now is fetched, and its failure told, when it is opened.
      door?.load().catch(() => {})
    }
  })
}
