import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { connectivity } from '@/platform/connectivity'

const PAUSE = 2000

/**
 * Repeats the end of a search until the server has answered it, or `holds` says that it no longer matters. Until then the
 * server may still connect somebody with the user.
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
