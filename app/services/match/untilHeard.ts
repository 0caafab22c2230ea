import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { connectivity } from '@/platform/connectivity'

const PAUSE = 2000

/**
 * Tells the server that a search has ended, and repeats this until it answers, as long as `holds` returns true. Before
 * that the server may still connect the user with a person.
 */
export async function untilHeard(tell: () => Promise<unknown>, holds: () => boolean): Promise<void> {
  const { session } = Global
  do {
    try {
      return void (await tell())
    } catch (error) {
      if (!(error instanceof TransportFailure)) return
    }
    await (connectivity.isOnline() ? wait(PAUSE) : connectivity.nextConnection())
  } while (holds() && session === Global.session)
}
