import { useEffect, useLayoutEffect } from 'react'
import { MOVEMENT, layers } from '@/navigation/layers'

/** For a part of a page that opens under the finger: while it appears, the whole screen ignores taps. */
export function useShield(isOpen: boolean): void {
  useLayoutEffect(() => {
    if (isOpen) layers.isPageChanging = true
  }, [isOpen])
  // The time begins when the part can be seen: unlike a layout effect, this runs after the page was painted.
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

/** Ignores taps for a moment, after a tap has removed something: a double tap must not hit what takes its place. */
export function raiseShield(): void {
  layers.isPageChanging = true
  setTimeout(() => (layers.isPageChanging = false), MOVEMENT)
}
