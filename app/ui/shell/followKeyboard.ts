/** A keyboard is at least this high, in px of the screen. */
const KEYBOARD = 100

/** What has the keyboard stays in sight when the page gets lower. */
function showField(): void {
  const field = document.activeElement
  if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' })
}

/** Some browsers lay the keyboard over the page. There the frame is made as high as what stays in sight. */
export function followKeyboard(): () => void {
  const { visualViewport: visible } = window
  const { style } = document.documentElement
  const follow = () => {
    const isCovered = visible!.scale === 1 && innerHeight - visible!.height > KEYBOARD
    if (isCovered) {
      style.setProperty('--screen-visible', `${visible!.height}px`)
      // The browser has moved the page to bring the field into sight.
      scrollTo(0, 0)
    } else style.removeProperty('--screen-visible')
    showField()
  }
  visible?.addEventListener('resize', follow)
  return () => visible?.removeEventListener('resize', follow)
}
