import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'

/** Tells the server that a call is over. */
export type EndRequest = () => Promise<{ id: number }>

const REPEAT = 1000
/** How long an end waits for its answer. */
const PATIENCE = 3000
/** How long the next call does: the server gives up on whoever is silent for so long. */
const SILENCE = 15_000

/** Ends that the server has yet to answer, by the id of the call: 0 where its reply got lost. */
const unanswered = new Map<number, Promise<unknown>>()

function tryEnd(send: EndRequest): Promise<{ id: number } | null> {
  const answer = send().catch((error) => {
    if (error instanceof TransportFailure) return null
    throw error
  })
  return Promise.race([answer, wait(PATIENCE).then(() => null)])
}

async function untilAnswered(send: EndRequest): Promise<void> {
  const { session } = Global
  for (;;) {
    await wait(REPEAT)
    // The server ends the calls of a session with it.
    if (session !== Global.session || (await tryEnd(send))) return
  }
}

/**
 * Ends a call at the server and so for the peer. Null when there is no answer: then it is repeated until there is one.
 * Fails when the server refuses.
 */
export function sendEnd(id: number, send: EndRequest): Promise<{ id: number } | null> {
  const answer = tryEnd(send)
  const ended: Promise<unknown> = answer
    .then<unknown>((heard) => heard ?? untilAnswered(send))
    .catch(() => {}) // refused: the server knows better how the call stands
    .finally(() => unanswered.get(id) === ended && unanswered.delete(id))
  unanswered.set(id, ended)
  return answer
}

/** Whether a call is over here, and the server does not know yet. */
export const isEnding = (id: number): boolean => unanswered.has(id)

/** The server refuses a new call while it has not heard of the end of the last one. Waits for that, but not for ever. */
export async function endsAnswered(): Promise<void> {
  if (unanswered.size > 0) await Promise.race([Promise.all(unanswered.values()), wait(SILENCE)])
}
