/** Without a network the browser would draw a torn page in place of every picture that it lacks. */
export function hideLostPictures(): () => void {
  const ended = new AbortController()
  const told = ({ type, target }: Event) => {
    if (target instanceof HTMLImageElement) target.style.visibility = type === 'error' ? 'hidden' : ''
  }
  for (const type of ['load', 'error']) addEventListener(type, told, { capture: true, signal: ended.signal })
  return () => ended.abort()
}
