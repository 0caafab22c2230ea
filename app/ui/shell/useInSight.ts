import { reaction } from 'mobx'
import { useCallback, useEffect, useLayoutEffect, useRef } from 'react'
import { appState } from '@/services/main/appState'
import { useIsOnTop } from './useLayer'

/**
 * For what plays on a page: hears when another page, a call or another window covers it, and when that is over. Gives
 * how to ask for it.
 */
export function useInSight(onChange: (isInSight: boolean) => void): () => boolean {
  const isOnTop = useIsOnTop()
  const latest = useRef(onChange)
  useEffect(() => {
    latest.current = onChange
  })
  const isInSight = useCallback(() => appState.isVisible && isOnTop(), [isOnTop])
  // Ends with the component: other effects end a moment later, when what it would act on has gone.
  useLayoutEffect(() => reaction(isInSight, (isInSight) => latest.current(isInSight)), [isInSight])
  return isInSight
}
