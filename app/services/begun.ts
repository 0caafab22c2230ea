import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'

/** What the user has begun to fill in. It outlives its page: the end of a call closes that without asking him. */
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

  /** It is being handed in. */
  get isRunning(): boolean {
    return this.running !== null
  }

  write(value: T): void {
    this.value = value
  }

  /**
   * Hands it in, once at a time: whoever opens the page again and taps too waits for the first. What he has written
   * meanwhile stays, and is handed in by his own tap.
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

  /** It has been handed in, or is not wanted any more. */
  forget(): void {
    this.value = this.nothing
  }
}
