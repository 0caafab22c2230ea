import { type RefObject, useLayoutEffect } from 'react'

/** In px of the screen: a phone that lies on its side. */
const SHORT = 440

/**
 * Keeps `--screen-full` of a page at the height that it has without a keyboard: what is measured by it stays where it is
 * when one opens. A page with little height is marked with `data-short`.
 */
export function useFullHeight(page: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const element = page.current!
    let width = 0
    const measure = () => {
      const isTyping = element.contains(document.activeElement?.closest('input') ?? null)
      if (isTyping && element.clientWidth === width) return
      width = element.clientWidth
      element.style.setProperty('--screen-full', `${element.clientHeight}px`)
      element.toggleAttribute('data-short', element.clientHeight < SHORT)
    }
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(element)
    return () => observer.disconnect()
  }, [page])
}
