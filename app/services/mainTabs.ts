import { makeAutoObservable } from 'mobx'
import { Navigator } from '@/navigation/navigator'

/** Which tab of the main frame shows, for everything that depends on it. */
class MainTabs {
  /** Its position in the tab bar. */
  ROOT_INDEX = 0

  constructor() {
    makeAutoObservable(this)
  }
}

export const mainTabs = new MainTabs()

const HOME = 0
const MESSAGES = 3

/** The main frame is on top and shows its first tab. */
export const isOnHomeTab = (): boolean => Navigator.isOnRoot && mainTabs.ROOT_INDEX === HOME

/** The main frame is on top and shows the conversations. */
export const isOnMessageTab = (): boolean => Navigator.isOnRoot && mainTabs.ROOT_INDEX === MESSAGES
