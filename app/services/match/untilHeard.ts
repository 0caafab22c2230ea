import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { connectivity } from '@/platform/connectivity'

const PAUSE = 2000

/**
 * Tells the server that the user no longer waits for anybody, until it has heard of it: as long as it has not, others may
 * be brought together with him. Whatever he begins meanwhile says enough.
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
