import { TransportFailure } from '@/core/net/failures'

/** Does something at the server. Where its answer got lost, the server is asked how it stands before that is a failure. */
export async function surely(act: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  try {
    await act()
  } catch (error) {
    const isLost = error instanceof TransportFailure
    if (!isLost || !(await isDone())) throw error
  }
}
