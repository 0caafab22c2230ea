import { makeAutoObservable } from 'mobx'

/** Whether somebody can see the app. */
class AppStateStore {
  isVisible = true

  constructor() {
    makeAutoObservable(this)
  }
}

export const appState = new AppStateStore()
