import { ServerRefusal } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { tellFailure } from '../tellFailure'

/** The call is over, somebody else was quicker, or the match has ended. */
const UNTOLD = [20920, 30408, 30410]

/** Tells why a match has come to nothing. */
export function tellMatchFailure(error: unknown): void {
  if (error instanceof ServerRefusal && UNTOLD.includes(error.code)) Toast.show(error.reason, 'center')
  else tellFailure(error)
}
