let last: Promise<unknown> = Promise.resolve()

/** What tells of an award waits until the one before has been seen. */
export function inTurn(show: () => Promise<unknown>): void {
  last = last.then(show).catch((error) => console.warn('award not shown', error))
}
