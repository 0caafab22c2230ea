import { observable } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { getBottomTaps } from '@/navigation/bottomTaps'
import { Navigator } from '@/navigation/navigator'

/** The chosen tab of the main frame, as its position in the tab bar, from 0. */
export const mainTabs = observable({ ROOT_INDEX: 0 })

const HOME = 0
const WALL = 2
const MESSAGES = 3

/** Whether the tab with the wall of videos is chosen, even if other pages cover the main frame. */
export const isWallTabChosen = (): boolean => mainTabs.ROOT_INDEX === WALL

/** Whether the main frame is on top and shows the wall of videos. */
export const isOnWallTab = (): boolean => Navigator.isOnRoot && isWallTabChosen()

/** Whether the main frame is on top and shows its first tab. */
export const isOnHomeTab = (): boolean => Navigator.isOnRoot && mainTabs.ROOT_INDEX === HOME

/** Whether the main frame is on top and shows the conversations. */
export const isOnMessageTab = (): boolean => Navigator.isOnRoot && mainTabs.ROOT_INDEX === MESSAGES

/** Whether the main frame is on top and shows the user's own tab. Its position depends on which tabs are hidden. */
export const isOnMineTab = (): boolean =>
  Navigator.isOnRoot && getBottomTaps(SystemConfig.isAuditMode)[mainTabs.ROOT_INDEX]?.key === 'mine'
