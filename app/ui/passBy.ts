/** In px of the screen per second. */
const SPEED = 77

/** Moves a line of text once through the element around it, from right to left. Returns a function that stops this. */
export function passBy(line: HTMLElement, delay: number, onPassed: () => void): () => void {
  const start = line.parentElement!.clientWidth
  const end = -line.offsetWidth
  const passing = line.animate(
    [{ transform: `translateX(${start}px)` }, { transform: `translateX(${end}px)` }],
    { duration: ((start - end) / SPEED) * 1000, delay, fill: 'both' },
  )
  passing.onfinish = onPassed
  return () => passing.cancel()
}
