import { useRef, useState } from 'react'

/** Runs an action once at a time: further taps are ignored until it has ended. */
export function useRunning<A extends unknown[]>(
  action: (...args: A) => Promise<unknown> | void,
): [(...args: A) => void, boolean] {
  const busy = useRef(false)
  const [running, setRunning] = useState(false)
  const run = async (...args: A) => {
    if (busy.current) return
    busy.current = true
    setRunning(true)
    try {
      await action(...args)
    } finally {
      busy.current = false
      setRunning(false)
    }
  }
  return [(...args) => void run(...args), running]
}
