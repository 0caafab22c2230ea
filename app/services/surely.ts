import { TransportFailure } from '@/core/net/failures'

/**
 * Asks the server for what it does once, however often it is asked: to delete something, or to take something that it
 * knows by its files. Where the answer got lost it is asked again.
 */
export async function repeatIfLost<T>(ask: () => Promise<T>): Promise<T> {
  try {
    return await ask()
  } catch (error) {
    if (error instanceof TransportFailure) return ask()
    throw error
  }
}

/** Does something at the server. Where its answer got lost, the server is asked how it stands before that is a failure. */
export async function surely(act: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  try {
    await act()
  } catch (error) {
    const isLost = error instanceof TransportFailure
    if (!isLost || !(await isDone())) throw error
  }
}
