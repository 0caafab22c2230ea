import { MOST_LOST } from '@contract/endpoint'
import { onLifecycle } from '@/platform/lifecycle'
import { preferences } from '@/platform/preferences'

const NOTE = 'lost_requests'

/** The signatures of those that nobody waits for any more. */
let lost = new Set<string>()
const underWay = new Set<string>()

/**
 * Sends a request with a header that names all that got no answer before it. Whichever of them has not reached the server
 * by then is refused if it still comes: so what the server tells from now on stays true, and the next try counts alone.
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

/** What the app has not heard of when the user leaves is lost when he comes back to a new page. */
export function keepLostRequests(): void {
  const kept = preferences.get(NOTE)
  if (kept) lost = new Set(kept.split(','))
  onLifecycle((state) => {
    const open = [...lost, ...underWay].join()
    if (state === 'resumed' || open === '') preferences.remove(NOTE)
    else preferences.set(NOTE, open)
  })
}
