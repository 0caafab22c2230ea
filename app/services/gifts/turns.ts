import { makeAutoObservable, observableRef } from 'mobx'

/** Shows one thing at a time. The others wait for their turn, the oldest first. */
export class Turns<T extends object> {
  current: T | null = null
  #waiting: T[] = []

  constructor() {
    makeAutoObservable(this, { current: observableRef }, { autoBind: true })
  }

  add(item: T): void {
    if (this.current) this.#waiting.push(item)
    else this.current = item
  }

  /** The present item has ended: shows the next one. */
  done(): void {
    this.current = this.#waiting.shift() ?? null
  }

  /** Drops the unwanted items, also the one that is shown. */
  drop(isUnwanted: (item: T) => boolean): void {
    this.#waiting = this.#waiting.filter((item) => !isUnwanted(item))
    if (this.current && isUnwanted(this.current)) this.done()
  }
}
