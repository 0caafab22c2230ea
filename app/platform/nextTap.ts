/** Calls `listener` at the next tap or key press: the page may then play sounds. Returns a function that ends this. */
export function onNextTap(listener: () => void): () => void {
  const ended = new AbortController()
  const tapped = () => {
    ended.abort()
    listener()
  }
  for (const event of ['click', 'keydown'])
    addEventListener(event, tapped, { capture: true, signal: ended.signal })
  return () => ended.abort()
}
