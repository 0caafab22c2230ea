import { wait } from './wait'
import { reportError } from '@/platform/crashReporter'
import { isRequestFailure, StaleReply } from './net/failures'
import { Global } from './global'

const FIRST_PAUSE = 2000
const LONGEST_PAUSE = 300_000

/** The `load` functions that are running, each with the session for which it loads. */
const running = new Map<() => Promise<unknown>, number>()

/**
 * Loads something that the app would otherwise lack until its next start. If a request fails, `load` runs again after a
 * pause, which doubles each time, until it succeeds or the session ends. Does nothing if the same `load` is already
 * under way.
 */
export async function untilLoaded(load: () => Promise<unknown>): Promise<void> {
  const { session } = Global
  if (running.get(load) === session) return
  running.set(load, session)
  for (let pause = FIRST_PAUSE; session === Global.session; pause = Math.min(pause * 2, LONGEST_PAUSE)) {
    try {
      await load()
      break
    } catch (error) {
      if (error instanceof StaleReply) break
      if (!isRequestFailure(error)) {
        reportError(error)
        break
      }
    }
    await wait(pause)
  }
  if (running.get(load) === session) running.delete(load)
}
