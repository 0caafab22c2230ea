import { pictureCame } from '../nextPicture'

/** Without a network the browser would draw a torn page in place of every picture that it lacks. */
export function hideLostPictures(): () => void {
  const ended = new AbortController()
  const told = ({ type, target }: Event) => {
    if (!(target instanceof HTMLImageElement)) return
    target.style.visibility = type === 'error' ? 'hidden' : ''
    if (type === 'load') pictureCame(target)
  }
  // The window is not told of pictures that have loaded.
  for (const type of ['load', 'error'])
    document.addEventListener(type, told, { capture: true, signal: ended.signal })
  return () => ended.abort()
}
