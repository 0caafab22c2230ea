import { makeAutoObservable } from 'mobx'

/** The modal sign over everything while something long runs. One at a time. */
class LoadingStore {
  desc: string | null = null

  constructor() {
    makeAutoObservable(this)
  }
}

export const loading = new LoadingStore()
