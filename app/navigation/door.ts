import type { FunctionComponent } from 'react'

/** A page, popup or the like, whose code is loaded when it is first opened, or ahead of time. */
export class Door<Props> {
  /** Null until the code is loaded. */
  component: FunctionComponent<Props> | null = null
  readonly #load: () => Promise<{ default: FunctionComponent<Props> }>

  constructor(load: () => Promise<{ default: FunctionComponent<Props> }>) {
    this.#load = load
  }

  async load(): Promise<FunctionComponent<Props>> {
    return (this.component ??= (await this.#load()).default)
  }
}
