import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { connectivity } from '@/platform/connectivity'

const PAUSE = 2000

/**
 * Sends `tell`, which ends a search on the server, and repeats it until the server answers or `holds` returns false.
 * Until the server knows of the end, it may still connect the user with a person.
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
