/**
 * Mirrors how deep the user is in the app into the browser's history, so that the back key comes here.
 *
 * Below the first layer lie a few spare entries: when a page holds the back key, the entry that the press used up is
 * made again with the next tap only, since browsers skip entries that were made without one.
 */
const SPARE = 3
/** A link that was followed in a frame has an entry of its own. Going back over it reports nothing. */
const SILENCE = 400
const LATENESS = 1500

let wanted = SPARE
let actual = 0
/** The depth that a step of our own leads to, until it has arrived. */
let target: number | null = null
/** A busy browser may report a step that was taken for silent after all: then it ends here. */
let late: number | null = null
let silence = 0
let onBack: () => void = () => {}

const depthOf = (state: unknown) => (state as { depth?: number } | null)?.depth ?? 0

function shrink(): void {
  if (target !== null || actual <= wanted) return
  target = wanted
  history.go(target - actual)
  silence = window.setTimeout(() => {
    // Where the step is taken again, and the first was only late, the two together lead twice as far.
    late = actual > wanted ? 2 * wanted - actual : target
    setTimeout(() => (late = null), LATENESS)
    target = null
    shrink()
  }, SILENCE)
}

/** One entry at a time: Firefox skips each one on which the user has done nothing. */
function grow(): void {
  if (target === null && actual < wanted) history.pushState({ depth: ++actual }, '')
}

function moved(event: PopStateEvent): void {
  const depth = depthOf(event.state)
  // A press during a step of our own takes its place, and ends elsewhere.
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

  /** Tells how many layers lie over one another now. */
  setDepth(layers: number): void {
    const before = wanted
    wanted = SPARE + layers
    if (wanted > before) grow()
    shrink()
  },
}
