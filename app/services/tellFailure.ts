import { Global } from '@/core/global'
import { isTold, TransportFailure } from '@/core/net/failures'
import { untilLoaded } from '@/core/untilLoaded'
import { Toast } from '@/navigation/toast'
import { reportError } from '@/platform/crashReporter'
import { Net } from './net'

/** What the user takes for failed is not to come about later. Every request names it, whatever its answer. */
async function nameLost(): Promise<void> {
  await Net.onlineHeartBeat().catch((error) => {
    if (error instanceof TransportFailure) throw error
  })
}

/** Tells the user that an action has failed, unless he knows. */
export function tellFailure(error: unknown): void {
  if (isTold(error)) return
  if (!(error instanceof TransportFailure)) reportError(error)
  else if (Global.isLogined) void untilLoaded(nameLost)
  Toast.show('网络连接失败,请稍后重试', 'center')
}
