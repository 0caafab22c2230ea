/** In milliseconds: the second tap of a double tap still reaches the page while a chooser opens. */
const OPENING = 1000

/**
 * Lets the user choose files. Phones offer their camera there too. Empty when he leaves without a choice, or when the
 * browser opens nothing because his tap was too long ago: his next touch of the page tells.
 */
export function pickFiles(kind: 'image' | 'video', most: number): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = `${kind}/*`
  input.multiple = most > 1
  const ended = new AbortController()
  return new Promise<File[]>((resolve) => {
    const start = performance.now()
    const touched = () => performance.now() - start > OPENING && resolve([])
    addEventListener('pointerdown', touched, { capture: true, signal: ended.signal })
    input.addEventListener('cancel', () => resolve([]))
    input.addEventListener('change', () => resolve([...(input.files ?? [])].slice(0, most)))
    input.click()
  }).finally(() => ended.abort())
}
