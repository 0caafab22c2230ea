import { useEffect, useLayoutEffect } from 'react'
import { MOVEMENT, layers } from '@/navigation/layers'

const lower = () => void (layers.isPageChanging = false)

/** For a part of a page that opens under the finger: while it appears, the whole screen ignores taps. */
export function useShield(isOpen: boolean): void {
  useLayoutEffect(() => {
    if (!isOpen) return
    layers.isPageChanging = true
    return lower // Also runs if the part has gone before the page was painted. The other effect then never runs.
  }, [isOpen])
  // The time begins when the part can be seen: unlike a layout effect, this runs after the page was painted.
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(lower, MOVEMENT)
    return () => clearTimeout(timer)
  }, [isOpen])
}

/** Ignores taps for a moment, after a tap has removed something: a double tap must not hit what takes its place. */
export function raiseShield(): void {
  layers.isPageChanging = true
  setTimeout(lower, MOVEMENT)
}
