import { expect, test, vi } from 'vitest'

/** Imitates the browser's history: `go` takes effect a moment later, unless another `go` replaces it. */
class History extends EventTarget {
  #depths = [0]
  #place = 0
  #steps: number | null = null
  /** Milliseconds between a step and its `popstate` event. */
  lateness = 0

  get state() {
    return { depth: this.#depths[this.#place] }
  }

  pushState({ depth }: { depth: number }): void {
    this.#depths = [...this.#depths.slice(0, ++this.#place), depth]
  }

  go(steps: number): void {
    if (this.#steps === null) setTimeout(() => this.#arrive())
    this.#steps = steps
  }

  #arrive(): void {
    this.#place += this.#steps!
    this.#steps = null
    const { state } = this
    setTimeout(() => this.dispatchEvent(Object.assign(new Event('popstate'), { state })), this.lateness)
  }
}

test('a press of the back key is reported, but not the steps back that the app itself takes', async () => {
  vi.useFakeTimers()
  const history = new History()
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('history', history)
  vi.stubGlobal('addEventListener', history.addEventListener.bind(history))
  const { backKey } = await import('./backKey')
  let layers = 4
  const close = (count: number) => backKey.setDepth((layers -= count))
  /** Opens layers, and taps until each has its entry in the history. */
  const open = (count: number) => {
    backKey.setDepth((layers = count))
    for (let taps = 0; taps < 3 + count; taps++) history.dispatchEvent(new Event('click'))
  }
  const onBack = vi.fn(() => close(1))
  backKey.start(onBack)
  open(4)

  history.go(-1)
  await vi.runAllTimersAsync()
  expect(onBack).toHaveBeenCalledTimes(1)

  close(2)
  await vi.runAllTimersAsync()
  expect(onBack, 'the app itself went back').toHaveBeenCalledTimes(1)

  open(4)
  history.lateness = 500
  close(1)
  await vi.runAllTimersAsync()
  expect(onBack, 'the app itself went back twice, since the first report was late').toHaveBeenCalledTimes(1)
  expect(history.state.depth).toBe(3 + layers)

  close(1)
  await vi.advanceTimersByTimeAsync(100)
  backKey.setDepth(++layers)
  await vi.runAllTimersAsync()
  expect(onBack, 'a page opened before the step of the app was reported').toHaveBeenCalledTimes(1)
  expect(history.state.depth).toBe(3 + layers)
  history.lateness = 0

  open(4)
  close(2)
  history.go(-1)
  await vi.runAllTimersAsync()
  expect(onBack).toHaveBeenCalledTimes(2)
  expect(history.state.depth, 'one entry for each open layer, and three spare ones').toBe(3 + layers)
})
