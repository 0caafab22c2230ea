import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'

/**
 * What the user has begun to enter in a form. It is kept when the page closes, since the end of a call closes pages
 * without asking.
 */
export class Begun<T> {
  value: T
  private running: Promise<unknown> | null = null

  constructor(private readonly nothing: T) {
    this.value = nothing
    makeAutoObservable<this, 'nothing' | 'running'>(
      this,
      { value: observableRef, nothing: false, running: observableRef },
      { autoBind: true },
    )
    atLogout(this.forget)
  }

  /** Whether the value is being sent. */
  get isRunning(): boolean {
    return this.running !== null
  }

  write(value: T): void {
    this.value = value
  }

  /**
   * Sends the value, then clears it unless it has changed meanwhile. A second tap waits for the first, and then sends
   * only what is left: a changed value, or one that could not be sent.
   */
  async handIn(send: (value: T) => Promise<unknown>): Promise<void> {
    if (this.running) {
      await this.running.catch(() => {})
      if (this.value === this.nothing) return
    }
    const { value } = this
    const running = (this.running = send(value))
    try {
      await running
      if (this.value === value) this.forget()
    } finally {
      if (this.running === running) this.running = null
    }
  }

  /** Clears the value: it has been sent, or the user has cancelled the form. */
  forget(): void {
    this.value = this.nothing
  }
}
