import { type RefObject, useLayoutEffect } from 'react'

/** Pages lower than this (in px of the screen) get the mark `data-short`: the phone is probably held sideways. */
const SHORT = 440

/**
 * Sets `--screen-full` to the height that the page has without the on-screen keyboard. Elements that are placed by it
 * do not move when the keyboard opens. Also marks low pages with `data-short`.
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
