import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { GiftManager } from '../gifts/giftManager'
import { refreshTasks } from '../tasks/tasks'

const TICK = 1000
const GIFTS = 1
const CONFIGURATION = 2
const TASKS = 3

/** Keeps what the server changes while the app runs. */
export const SystemUpdateManager = {
  /** Ends what runs out by itself. Returns how to stop. */
  start(): () => void {
    const timer = setInterval(() => ChatDialogInfoModel.checkReplyAwardExpireTime(), TICK)
    return () => clearInterval(timer)
  },

  /** The server has changed what the app holds: 1 gifts, 2 the configuration, 3 tasks. */
  update(kind: number): void {
    // What is on its way may be older than this news: each is followed by a request of its own.
    if (kind === GIFTS) void untilLoaded(() => GiftManager.requestGiftDataAndSave())
    else if (kind === CONFIGURATION) void untilLoaded(() => SystemConfig.forceUpdateConfig())
    else if (kind === TASKS) refreshTasks()
    else console.warn(`the server changed something unknown: ${kind}`)
  },
}
