import { type RefObject, useContext, useEffect, useRef } from 'react'
import { LayerContext } from './useLayer'

/** Returns a ref for the controls at the bottom of a page. The floating buttons for activities then stay above them. */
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
    // If something below the controls grows, they move up, but keep their size. Only the element around them shrinks.
    observer.observe(element.offsetParent!)
    return () => observer.disconnect()
  }, [layer])
  return foot
}
