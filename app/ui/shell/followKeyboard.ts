/** A keyboard is at least this high, in px of the screen. */
const KEYBOARD = 100

/** Scrolls to the text field that has the focus, in case the keyboard covers it. */
function showField(): void {
  const field = document.activeElement
  if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' })
}

/** Some browsers draw the keyboard over the page. There, the frame gets the height of the visible part. */
export function followKeyboard(): () => void {
  const { visualViewport: visible } = window
  const { style } = document.documentElement
  const follow = () => {
    const isCovered = visible!.scale === 1 && innerHeight - visible!.height > KEYBOARD
    if (isCovered) {
      style.setProperty('--screen-visible', `${visible!.height}px`)
      // Undoes the browser's scrolling to the text field: `showField` scrolls within the smaller frame instead.
      scrollTo(0, 0)
    } else style.removeProperty('--screen-visible')
    showField()
  }
  visible?.addEventListener('resize', follow)
  return () => visible?.removeEventListener('resize', follow)
}
