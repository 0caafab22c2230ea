import { Global } from '@/core/global'
import { isTold, TransportFailure } from '@/core/net/failures'
import { untilLoaded } from '@/core/untilLoaded'
import { Toast } from '@/navigation/toast'
import { reportError } from '@/platform/crashReporter'
import { Net } from './net'

/**
 * Tells the server which requests were given up, so that none of them takes effect later, when the user believes it has
 * failed. Every request names them in a header: a heartbeat is enough, even a refused one.
 */
async function nameLost(): Promise<void> {
  await Net.onlineHeartBeat().catch((error) => {
    if (error instanceof TransportFailure) throw error
  })
}

/** Shows that an action has failed, unless the user has been told already or need not know. */
export function tellFailure(error: unknown): void {
  if (isTold(error)) return
  if (!(error instanceof TransportFailure)) reportError(error)
  else if (Global.isLogined) void untilLoaded(nameLost)
  Toast.show('网络连接失败,请稍后重试', 'center')
}
