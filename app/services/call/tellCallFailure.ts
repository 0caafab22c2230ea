import { RefusalCode } from '@contract/codes'
import { ServerRefusal } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { tellFailure } from '../tellFailure'

/** Refusals whose message is not shown by `handleErrCode`. */
const UNTOLD: number[] = [RefusalCode.CALL_OVER, RefusalCode.MATCH_TAKEN, RefusalCode.MATCH_OVER]

/** Tells the user why a call or the search for a partner has failed. */
export function tellCallFailure(error: unknown): void {
  if (error instanceof ServerRefusal && UNTOLD.includes(error.code)) Toast.show(error.reason, 'center')
  else tellFailure(error)
}
