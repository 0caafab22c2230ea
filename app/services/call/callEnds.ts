import type { SendOptions } from '@contract/endpoint'
import { observable, when } from 'mobx'
import { atLogout } from '@/core/account'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'

/** Tells the server that a call is over. */
export type EndRequest = (options?: SendOptions) => Promise<{ id: number }>

/** How long the app waits for an answer before it sends the request again, after a pause. */
const PATIENCE = 3000
const PAUSE = 1000
/** How long one request may take: those that hang use up the few connections that a browser opens. */
const LONGEST = 8000
/** The next call waits no longer than that: the server gives up on whoever is silent for so long. */
const SILENCE = 15_000

/** Calls that are over on this device, while the server may not know yet. The id is 0 where the reply got lost. */
const ending = observable(new Set<{ id: number }>(), { deep: false })

// The server ends the calls of a session with it.
atLogout(() => ending.clear())

/**
 * Ends a call at the server, and so for the peer. Resolves with null when no answer has come within three seconds: the
 * request is then repeated in the background until the server knows. Rejects when the server refuses.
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
      ending.delete(call) // refused: the server knows better how the call stands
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

/** The server tells that this call is over, which may come before the answer. */
export function noteEnd(id: number): void {
  for (const call of ending) if (call.id === id) ending.delete(call)
}

/** Whether this call is over on this device, and the server may not know yet. */
export const isEnding = (id: number): boolean => [...ending].some((call) => call.id === id)

/** Waits until the server knows of every call that has ended here: before that it refuses a new one. */
export const endsAnswered = (): Promise<void> =>
  when(() => ending.size === 0, { timeout: SILENCE }).catch(() => {})
