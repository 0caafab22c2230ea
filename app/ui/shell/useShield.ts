import { useEffect, useLayoutEffect } from 'react'
import { MOVEMENT, layers } from '@/navigation/layers'

/** For what opens within a page, where the finger still is: while it comes, nothing on the screen takes taps. */
export function useShield(isOpen: boolean): void {
  useLayoutEffect(() => {
    if (isOpen) layers.isPageChanging = true
  }, [isOpen])
  // Counts from when it can be seen.
  useEffect(() => {
    if (!isOpen) return
    const lower = () => (layers.isPageChanging = false)
    const timer = setTimeout(lower, MOVEMENT)
    return () => {
      clearTimeout(timer)
      lower()
    }
  }, [isOpen])
}

/** Something has left from under the finger: the second tap of a double tap does not hit what moves there. */
export function raiseShield(): void {
  layers.isPageChanging = true
  setTimeout(() => (layers.isPageChanging = false), MOVEMENT)
}
