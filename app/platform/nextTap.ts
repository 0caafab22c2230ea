/** Runs `listener` at the next tap or key press, after which the page may play sounds. Returns how to stop waiting. */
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
