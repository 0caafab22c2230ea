import { useRef, useState } from 'react'

/** So long may the second tap of a double tap take. */
const REST = 300

/**
 * Runs an action once at a time: further taps are ignored until it has ended. One that answers true has changed what
 * lies under the finger: then the second tap of a double tap is ignored, too.
 */
export function useRunning<A extends unknown[]>(
  action: (...args: A) => unknown,
): [(...args: A) => void, boolean] {
  const busy = useRef(false)
  const [running, setRunning] = useState(false)
  const run = async (...args: A) => {
    if (busy.current) return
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
