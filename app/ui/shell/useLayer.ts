import { createContext, useContext, useEffect } from 'react'
import type { Layer } from '@/navigation/layers'

export const LayerContext = createContext<Layer | null>(null)

/** While the component lives, its page or popup asks this first when the back key is pressed; true keeps it open. */
export function useBackKey(handler: () => boolean): void {
  const layer = useContext(LayerContext)
  useEffect(() => {
    if (!layer) return
    layer.backHandler = handler
    return () => {
      if (layer.backHandler === handler) layer.backHandler = null
    }
  })
}
