/** The name of the control that the user has used last, by a tap or with the keyboard. */
let tapped = ''

for (const event of ['pointerdown', 'click'])
  addEventListener(
    event,
    ({ target }) => {
      const element = target as Element
      const control = element.closest('button, [aria-label]') ?? element
      tapped = control.getAttribute('aria-label') ?? control.textContent.trim()
    },
    true,
  )

/** Names a popup for screen readers: by the control that has opened it, until the popup has a heading. */
export function nameLayer(popup: HTMLElement): () => void {
  const opener = tapped
  const name = () => {
    const heading = popup.querySelector('h1, h2, h3')
    popup.setAttribute('aria-label', heading?.textContent || opener)
  }
  const changes = new MutationObserver(name)
  changes.observe(popup, { childList: true, characterData: true, subtree: true })
  name()
  return () => changes.disconnect()
}
