/** For this many milliseconds, touches do not end `pickFiles`, since they may belong to a double tap. */
const OPENING = 1000

/**
 * Lets the user choose files; phones also offer their camera. Empty if the user chooses none. If the browser opens no
 * chooser, since the last tap was too long ago, the next touch of the page ends the wait.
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
