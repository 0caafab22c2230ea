import { Declined, ServerRefusal, StaleReply, TransportFailure } from '@/core/net/failures'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { reportError } from '@/platform/crashReporter'

/** Failures that the user has been told of, or need not know. Their loading sign has been seen to. */
const settled = [ServerRefusal, StaleReply, Declined]

/** Ends an action that got no usable answer: the loading sign closes and the user is told. */
export function tellFailure(error: unknown): void {
  if (settled.some((kind) => error instanceof kind)) return
  if (!(error instanceof TransportFailure)) reportError(error)
  Popup.closeLoading()
  Toast.show('网络连接失败,请稍后重试', 'center')
}
