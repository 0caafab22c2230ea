import { reaction } from 'mobx'
import { useCallback, useEffect, useLayoutEffect, useRef } from 'react'
import { appState } from '@/services/main/appState'
import { useIsOnTop } from './useLayer'

/**
 * For videos and sounds on a page or popup: calls `onChange` when another page, a call or another window covers it, and
 * when it can be seen again. `isHidden` says whether something else hides it. Returns a function that says whether it
 * can be seen now.
 */
export function useInSight(onChange: (isInSight: boolean) => void, isHidden?: () => boolean): () => boolean {
  const isOnTop = useIsOnTop()
  const latest = useRef(onChange)
  useEffect(() => {
    latest.current = onChange
  })
  const isInSight = useCallback(() => appState.isVisible && isOnTop() && !isHidden?.(), [isOnTop, isHidden])
  // A layout effect ends with the component. Other effects end later, when the elements that `onChange` uses are gone.
  useLayoutEffect(() => reaction(isInSight, (isInSight) => latest.current(isInSight)), [isInSight])
  return isInSight
}
