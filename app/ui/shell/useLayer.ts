import { createContext, useCallback, useContext, useLayoutEffect } from 'react'
import { type Layer, layers } from '@/navigation/layers'

export const LayerContext = createContext<Layer | null>(null)

/**
 * Calls `handler` when the user presses the back key, or taps beside the popup. If it returns true, the page or popup
 * of the component stays open.
 */
export function useBackKey(handler: () => boolean): void {
  const layer = useContext(LayerContext)
  // A layout effect, so that the handler is there before the user can see the page.
  useLayoutEffect(() => {
    if (!layer) return
    layer.backHandler = handler
    return () => {
      if (layer.backHandler === handler) layer.backHandler = null
    }
  })
}

/**
 * Returns a function that says whether the page or popup of the component is in front of all other pages now. Popups
 * over it do not matter.
 */
export function useIsOnTop(): () => boolean {
  const layer = useContext(LayerContext)
  return useCallback(() => layers.open.findLast((one) => one.isPage || one === layer) === layer, [layer])
}
