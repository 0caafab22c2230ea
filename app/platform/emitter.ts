/** Passes events on to listeners. `Events` names all events, each with the type of its value. */
export class Emitter<Events> {
  readonly #listeners = new Map<keyof Events, Set<(value: never) => void>>()

  /** Calls `listener` at each `event`. Returns a function that ends this. */
  readonly on = <K extends keyof Events>(event: K, listener: (value: Events[K]) => void): (() => void) => {
    const listeners = this.#listeners.get(event) ?? new Set()
    this.#listeners.set(event, listeners.add(listener))
    return () => void listeners.delete(listener)
  }

  readonly emit = <K extends keyof Events>(event: K, value: Events[K]): void => {
    for (const listener of this.#listeners.get(event) ?? []) (listener as (value: Events[K]) => void)(value)
  }

  clear(): void {
    this.#listeners.clear()
  }
}
