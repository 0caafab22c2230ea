import type { FunctionComponent } from 'react'

/** A screen or popup that is loaded when it is first opened, or ahead of time. */
export class Door<Props> {
  /** Set once the code is here. */
  component: FunctionComponent<Props> | null = null
  readonly #load: () => Promise<{ default: FunctionComponent<Props> }>

  constructor(load: () => Promise<{ default: FunctionComponent<Props> }>) {
    this.#load = load
  }

  async load(): Promise<FunctionComponent<Props>> {
    return (this.component ??= (await this.#load()).default)
  }
}
