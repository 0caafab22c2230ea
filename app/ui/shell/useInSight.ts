import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { appState } from '@/services/main/appState'
import { useIsOnTop } from './useLayer'

/** For what plays on a page: hears when another page, a call or another window covers it, and when that is over. */
export function useInSight(onChange: (isInSight: boolean) => void): void {
  const isOnTop = useIsOnTop()
  const latest = useRef(onChange)
  useEffect(() => {
    latest.current = onChange
  })
  useEffect(
    () =>
      reaction(
        () => appState.isVisible && isOnTop(),
        (isInSight) => latest.current(isInSight),
      ),
    [isOnTop],
  )
}
