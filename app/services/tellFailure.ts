import { isTold, TransportFailure } from '@/core/net/failures'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { reportError } from '@/platform/crashReporter'

/** Ends an action that got no usable answer: the loading sign closes and the user is told. */
export function tellFailure(error: unknown): void {
  // The loading sign has been seen to.
  if (isTold(error)) return
  if (!(error instanceof TransportFailure)) reportError(error)
  Popup.closeLoading()
  Toast.show('网络连接失败,请稍后重试', 'center')
}
