import { type RefObject, useContext, useEffect, useRef } from 'react'
import { LayerContext } from './useLayer'

/** For what stands at the lower end of a page: the entrances that float there stay above it. */
export function useFoot(): RefObject<HTMLDivElement | null> {
  const layer = useContext(LayerContext)
  const foot = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const element = foot.current!
    const page = element.closest('section')
    if (!layer || !page) return
    const observer = new ResizeObserver(() => {
      layer.foot = page.getBoundingClientRect().bottom - element.getBoundingClientRect().top
    })
    observer.observe(element)
    // It also moves up when something below it grows, which takes the room from its surroundings.
    observer.observe(element.offsetParent!)
    return () => observer.disconnect()
  }, [layer])
  return foot
}
