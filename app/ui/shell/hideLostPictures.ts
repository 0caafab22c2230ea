import { pictureCame } from '../nextPicture'

/** Hides pictures that cannot be loaded: the browser would show its sign for a missing picture. */
export function hideLostPictures(): () => void {
  const ended = new AbortController()
  const told = ({ type, target }: Event) => {
    if (!(target instanceof HTMLImageElement)) return
    target.style.visibility = type === 'error' ? 'hidden' : ''
    if (type === 'load') pictureCame(target)
  }
  // Listens on the document, since `load` events of pictures do not reach the window.
  for (const type of ['load', 'error'])
    document.addEventListener(type, told, { capture: true, signal: ended.signal })
  return () => ended.abort()
}
