/** What the user has tapped last, or reached with the keyboard. */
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

/** Tells screen readers what a popup is: its heading says so, whenever that comes, or else what has opened it. */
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
