import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'

/** What the user has begun to fill in. It outlives its page: the end of a call closes that without asking him. */
export class Begun<T> {
  value: T

  constructor(private readonly nothing: T) {
    this.value = nothing
    makeAutoObservable<this, 'nothing'>(this, { value: observableRef, nothing: false }, { autoBind: true })
    atLogout(this.forget)
  }

  write(value: T): void {
    this.value = value
  }

  /** It has been handed in, or is not wanted any more. */
  forget(): void {
    this.value = this.nothing
  }
}
