import { MOST_LOST } from '@contract/endpoint'
import { onLifecycle } from '@/platform/lifecycle'
import { preferences, windowNotes } from '@/platform/preferences'

const NOTE = 'lost_requests'

/** `Request-Id` of each request that has failed without a reply, until the server has been told. */
let lost = new Set<string>()
/** `Request-Id` of each request that still waits for its reply. */
const underWay = new Set<string>()

/**
 * Sends a request with a header that names earlier requests without a reply. If one of them reaches the server after
 * this request, the server ignores it: the user may have tried again, and the reply to this request must stay true.
 */
export async function sendNaming<T>(
  id: string,
  send: (lostHeader: Record<string, string>) => Promise<T>,
): Promise<T> {
  const named = [...lost]
  underWay.add(id)
  try {
    const answer = await send(named.length > 0 ? { 'Request-Lost': named.join() } : {})
    for (const one of named) lost.delete(one)
    return answer
  } catch (error) {
    if (lost.size >= MOST_LOST) lost.delete(lost.values().next().value!)
    lost.add(id)
    throw error
  } finally {
    underWay.delete(id)
  }
}

/**
 * Stores the ids of requests without a reply while the page is hidden or closed, so that requests after a reload can
 * name them.
 */
export function keepLostRequests(): void {
  const stores = [windowNotes, preferences]
  lost = new Set(stores.flatMap((store) => store.get(NOTE)?.split(',') ?? []))
  onLifecycle((state) => {
    const open = [...lost, ...underWay].join()
    for (const store of stores)
      if (state === 'resumed' || open === '') store.remove(NOTE)
      // A page that is only hidden still waits for replies: another window must not name these requests.
      else if (store === windowNotes || state === 'detached') store.set(NOTE, open)
  })
}
