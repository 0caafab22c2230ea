import { wait } from '@/core/wait'
import { type RouteName, routeDoor } from './routeTable'

/** Milliseconds before the first fetch, so that the open screen loads first. */
const HEAD_START = 1500
/** Milliseconds to wait after a failed fetch: the next one would probably fail, too. */
const PAUSE = 3000

/** A door of any screen or popup. */
interface Loadable {
  load(): Promise<unknown>
}

/** Fetches the code of screens and popups that the user is likely to open next, one after the other. */
export function preload(...screens: (RouteName | Loadable)[]): void {
  setTimeout(async () => {
    for (const screen of screens) {
      const door = typeof screen === 'string' ? routeDoor(screen) : screen
      // A failure does not matter here: the code is fetched again when the screen is opened.
      await door.load().catch(() => wait(PAUSE))
    }
  }, HEAD_START)
}
