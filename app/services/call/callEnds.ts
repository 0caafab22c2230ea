import type { SendOptions } from '@contract/endpoint'
import { observable, when } from 'mobx'
import { atLogout } from '@/core/account'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'

/** Tells the server that a call is over. */
export type EndRequest = (options?: SendOptions) => Promise<{ id: number }>

/** If no answer has come after `PATIENCE` and a `PAUSE` (milliseconds), the request is sent again. */
const PATIENCE = 3000
const PAUSE = 1000
/** Milliseconds after which a request is given up: each one holds one of the few connections that a browser opens. */
const LONGEST = 8000
/**
 * Milliseconds that a new call waits at most for the end of the old one. By then the server has usually ended the old
 * call without a request.
 */
const SILENCE = 15_000

/**
 * Calls that have ended on this device, but perhaps not on the server. The id is 0 if it is unknown, since the reply to
 * the request for the call was lost.
 */
const ending = observable(new Set<{ id: number }>(), { deep: false })

// When a session ends, the server ends its calls itself.
atLogout(() => ending.clear())

/**
 * Ends a call on the server, and so for the peer. Null if the answer is lost or takes more than three seconds: the
 * request is then repeated in the background until the server has answered. Fails if the server refuses.
 */
export function sendEnd(id: number, send: EndRequest): Promise<{ id: number } | null> {
  const call = { id }
  const ask = async () => {
    try {
      const answer = await send({ signal: AbortSignal.timeout(LONGEST) })
      ending.delete(call)
      return answer
    } catch (error) {
      if (error instanceof TransportFailure) return null
      ending.delete(call) // refused: repeating it would not help
      throw error
    }
  }
  const askPatiently = () => Promise.race([ask(), wait(PATIENCE).then(() => null)])
  const repeat = async () => {
    await first.catch(() => {})
    while (ending.has(call)) {
      await wait(PAUSE)
      if (ending.has(call)) await askPatiently().catch(() => {})
    }
  }
  ending.add(call)
  const first = askPatiently()
  void repeat()
  return first
}

/** Stops repeating `sendEnd` for this call, since the server has signalled that the call is over. */
export function noteEnd(id: number): void {
  for (const call of ending) if (call.id === id) ending.delete(call)
}

/** Whether this call has ended on this device, but perhaps not yet on the server. */
export const isEnding = (id: number): boolean => [...ending].some((call) => call.id === id)

/**
 * Waits, for `SILENCE` at most, until the server has ended the old calls. Before that it would refuse a new one. Stops
 * waiting if `isPointless` becomes true.
 */
export const endsAnswered = (isPointless = () => false): Promise<void> =>
  when(() => ending.size === 0 || isPointless(), { timeout: SILENCE }).catch(() => {})
