import { observable } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { getBottomTaps } from '@/navigation/bottomTaps'
import { Navigator } from '@/navigation/navigator'

/** Which tab of the main frame shows, by its position in the tab bar. */
export const mainTabs = observable({ ROOT_INDEX: 0 })

const HOME = 0
const WALL = 2
const MESSAGES = 3

/** The tab of quick matches is chosen, whatever lies over the main frame. */
export const isWallTabChosen = (): boolean => mainTabs.ROOT_INDEX === WALL

/** The main frame is on top and shows the tab of quick matches. */
export const isOnWallTab = (): boolean => Navigator.isOnRoot && isWallTabChosen()

/** The main frame is on top and shows its first tab. */
export const isOnHomeTab = (): boolean => Navigator.isOnRoot && mainTabs.ROOT_INDEX === HOME

/** The main frame is on top and shows the conversations. */
export const isOnMessageTab = (): boolean => Navigator.isOnRoot && mainTabs.ROOT_INDEX === MESSAGES

/** The main frame is on top and shows the user's own tab. Its place changes with the tabs that are hidden. */
export const isOnMineTab = (): boolean =>
  Navigator.isOnRoot && getBottomTaps(SystemConfig.isAuditMode)[mainTabs.ROOT_INDEX]?.key === 'mine'
