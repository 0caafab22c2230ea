import { makeAutoObservable } from 'mobx'

/** Which tab of the main frame shows, for everything that depends on it. */
class MainTabs {
  /** Its position in the tab bar. */
  ROOT_INDEX = 0

  constructor() {
    makeAutoObservable(this)
  }
}

export const mainTabs = new MainTabs()
