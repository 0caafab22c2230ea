import { TransportFailure } from '@/core/net/failures'

/**
 * Sends a request, and repeats it once if the reply gets lost. Only for requests that may arrive twice without harm, such
 * as deletions.
 */
export async function repeatIfLost<T>(ask: () => Promise<T>): Promise<T> {
  try {
    return await ask()
  } catch (error) {
    if (error instanceof TransportFailure) return ask()
    throw error
  }
}

/**
 * Sends a request. If the reply gets lost, `isDone` asks the server whether the request has worked. Fails if it has
 * not, or if that question gets no answer either.
 */
export async function surely(act: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  try {
    await act()
  } catch (error) {
    const isLost = error instanceof TransportFailure
    if (!isLost || !(await isDone())) throw error
  }
}
