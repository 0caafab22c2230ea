import { SystemConfig } from '@/core/systemConfig'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { GiftManager } from '../gifts/giftManager'

const TICK = 1000
const GIFTS = 1
const CONFIGURATION = 2

/** Keeps what the server changes while the app runs. */
export const SystemUpdateManager = {
  /** Ends what runs out by itself. Returns how to stop. */
  start(): () => void {
    const timer = setInterval(() => ChatDialogInfoModel.checkReplyAwardExpireTime(), TICK)
    return () => clearInterval(timer)
  },

  /** The server has changed what the app holds: 1 gifts, 2 the configuration, 3 tasks. */
  update(kind: number): void {
    if (kind === GIFTS) void GiftManager.requestGiftDataAndSave()
    else if (kind === CONFIGURATION) void SystemConfig.forceUpdateConfig()
    else console.warn(`update ${kind} is not built yet`)
  },
}
