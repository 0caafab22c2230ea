import { when } from 'mobx'
import { useEffect } from 'react'
import type { Call } from '@/services/call/call'

/** Closes a popup about a call, without an answer, when the call is over. */
export function useEndsWithCall(call: Call, close: () => void): void {
  useEffect(() => when(() => call.state === null, close), [call, close])
}
