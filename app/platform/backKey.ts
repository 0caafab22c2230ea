/*
 * The browser's history gets one entry for each open layer (page or popup), so that a press of the back key is reported
 * here instead of leaving the app.
 */

/**
 * Number of spare entries below those of the layers. Each press of the back key uses up an entry. If the press closes
 * no layer, the entry is only replaced at the next tap, since browsers skip entries that were made without a tap. Until
 * then, the spare entries prevent that further presses leave the app.
 */
const SPARE = 3
/**
 * Milliseconds in which the browser has to report a step back. It reports none if the step only undoes a link that was
 * followed in a frame.
 */
const SILENCE = 400
/** Milliseconds after `SILENCE` in which a late report is still recognised. */
const LATENESS = 1500

let wanted = SPARE
let actual = 0
/** The depth to which the app itself is going back. Null if it is not going back. */
let target: number | null = null
/** The depth that a late report will have, if the browser did not report the app's own step back within `SILENCE`. */
let late: number | null = null
let silence = 0
let onBack: () => void = () => {}

const depthOf = (state: unknown) => (state as { depth?: number } | null)?.depth ?? 0

function shrink(): void {
  if (target !== null || actual <= wanted) return
  target = wanted
  history.go(target - actual)
  silence = window.setTimeout(() => {
    // If the step is repeated although the first one was only late, the two together go back twice as far.
    late = actual > wanted ? 2 * wanted - actual : target
    setTimeout(() => (late = null), LATENESS)
    target = null
    shrink()
  }, SILENCE)
}

/** Adds only one missing entry, since Firefox skips entries without a tap. The next tap adds the next entry. */
function grow(): void {
  if (target === null && actual < wanted) history.pushState({ depth: ++actual }, '')
}

function moved(event: PopStateEvent): void {
  const depth = depthOf(event.state)
  // If the user presses the key during a step of the app's own, the press replaces that step and ends at another depth.
  const pressed = depth < actual && depth !== target && depth !== late
  actual = depth
  target = null
  clearTimeout(silence)
  if (pressed) onBack()
  else grow()
  shrink()
}

export const backKey = {
  /** Every press of the back key, and Escape, calls the handler. */
  start(handler: () => void): void {
    onBack = handler
    actual = depthOf(history.state)
    addEventListener('popstate', moved)
    addEventListener('click', grow, true)
    addEventListener(
      'keydown',
      (event) => (event.key === 'Escape' && !event.isComposing ? handler() : grow()),
      true,
    )
  },

  /** Has to be called with the number of open layers whenever it changes. */
  setDepth(layers: number): void {
    const before = wanted
    wanted = SPARE + layers
    if (wanted > before) grow()
    shrink()
  },
}
