import type { Door } from './door'
import { type RouteName, routes } from './routeTable'

/** What the open screen itself needs goes first. */
const HEAD_START = 1500

/** Fetches the code of screens that the user is likely to open next, once the open one stands. */
export function preload(...screens: (RouteName | Door<object>)[]): void {
  setTimeout(() => {
    for (const screen of screens) {
      const door = typeof screen === 'string' ? routes[screen] : screen
      // A screen that cannot be fetched now is fetched, and its failure told, when it is opened.
      door?.load().catch(() => {})
    }
  }, HEAD_START)
}
