import { useRef, useState } from 'react'
import { tellIfStillOffline } from '@/core/net/transport'

/** Milliseconds in which the second tap of a double tap follows. */
const REST = 300

/**
 * Ignores further taps on a button until its action has ended. Offline, they show that the network is gone, since the
 * action may be waiting for it. If the action returns true, the button has changed, and the second tap of a double tap
 * is ignored, too. Gives the function for taps, and whether the action runs.
 */
export function useRunning<A extends unknown[]>(
  action: (...args: A) => unknown,
): [(...args: A) => void, boolean] {
  const busy = useRef(false)
  const [running, setRunning] = useState(false)
  const run = async (...args: A) => {
    if (busy.current) return tellIfStillOffline()
    busy.current = true
    setRunning(true)
    let hasChanged = false
    try {
      hasChanged = (await action(...args)) === true
    } finally {
      setRunning(false)
      if (hasChanged) setTimeout(() => (busy.current = false), REST)
      else busy.current = false
    }
  }
  return [(...args) => void run(...args), running]
}
