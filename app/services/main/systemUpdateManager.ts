import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { GiftManager } from '../gifts/giftManager'
import { refreshTasks } from '../tasks/tasks'

const TICK = 1000
const GIFTS = 1
const CONFIGURATION = 2
const TASKS = 3

/** Keeps the app's data up to date while it runs. */
export const SystemUpdateManager = {
  /** Removes rewards for answering as soon as their time is over. Returns a function that stops this. */
  start(): () => void {
    const timer = setInterval(() => ChatDialogInfoModel.checkReplyAwardExpireTime(), TICK)
    return () => clearInterval(timer)
  },

  /** Fetches data that has changed on the server. `kind`: 1 gifts, 2 the configuration, 3 tasks. */
  update(kind: number): void {
    // A new function each time: `untilLoaded` does nothing for a function that is still running, although its reply may
    // be older than this change.
    if (kind === GIFTS) void untilLoaded(() => GiftManager.requestGiftDataAndSave())
    else if (kind === CONFIGURATION) void untilLoaded(() => SystemConfig.forceUpdateConfig())
    else if (kind === TASKS) refreshTasks()
    else console.warn(`the server changed something unknown: ${kind}`)
  },
}
