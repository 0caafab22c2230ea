import { createContext, useCallback, useContext, useLayoutEffect } from 'react'
import { type Layer, layers } from '@/navigation/layers'

export const LayerContext = createContext<Layer | null>(null)

/**
 * While the component lives, its page or popup asks this first when the back key is pressed or the user taps beside it;
 * true keeps it open.
 */
export function useBackKey(handler: () => boolean): void {
  const layer = useContext(LayerContext)
  // With the first drawing: a press that comes at this moment must not close it unasked.
  useLayoutEffect(() => {
    if (!layer) return
    layer.backHandler = handler
    return () => {
      if (layer.backHandler === handler) layer.backHandler = null
    }
  })
}

/** Tells, whenever it is asked, whether the page of the component is still the one that the user looks at. */
export function useIsOnTop(): () => boolean {
  const layer = useContext(LayerContext)
  return useCallback(() => layers.topPage === layer, [layer])
}
