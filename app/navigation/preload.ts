import { wait } from '@/core/wait'
import { type RouteName, routeDoor } from './routeTable'

/** What the open screen itself needs goes first. */
const HEAD_START = 1500
/** After code that could not be fetched: the next is no more likely to come at once. */
const PAUSE = 3000

/** A door of any screen or popup. */
interface Loadable {
  load(): Promise<unknown>
}

/** Fetches the code of what the user is likely to open next, piece by piece, once the open screen stands. */
export function preload(...screens: (RouteName | Loadable)[]): void {
  setTimeout(async () => {
    for (const screen of screens) {
      const door = typeof screen === 'string' ? routeDoor(screen) : screen
      // What cannot be fetched now is fetched, and its failure told, when it is opened.
      await door.load().catch(() => wait(PAUSE))
    }
  }, HEAD_START)
}
