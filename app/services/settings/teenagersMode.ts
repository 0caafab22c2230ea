import { OFF, ON } from '@contract/codes'
import type { TeenagersModeRsp } from '@contract/records/login'
import { EventManager } from '@/core/events'
import { Held } from '@/core/held'
import { Toast } from '@/navigation/toast'
import { CallManager } from '../call/callManager'
import { GrabChatManager } from '../match/grabChatManager'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'

const WAS_ON = 3
const KEPT = 300_000

const status = new Held<TeenagersModeRsp>(() => Net.adolescentModeStatus(), KEPT, {
  get: () => UserModel.userInfo?.adolescent_mode ?? null,
  set: (mode) => mode && UserModel.change({ adolescent_mode: mode }),
})

const isOnAtServer = async () => (await Net.adolescentModeStatus()).status === ON

/**
 * A guardian locks the app with a password, and unlocks it again. While the stored record says that the mode is on, the
 * message service and the heartbeat are off, and only the page of this mode is shown.
 */
export const TeenagersMode = {
  get isOn(): boolean {
    return UserModel.userInfo?.adolescent_mode.status === ON
  },

  /** Asks the server whether the mode is on, at most every five minutes. */
  refresh: status.look,

  async open(psw: string): Promise<void> {
    if (CallManager.isBusy()) return
    try {
      let wasOn = false
      await surely(async () => {
        wasOn = (await Net.adolescentModeOpen({ psw })).status === WAS_ON
      }, isOnAtServer)
      GrabChatManager.end()
      EventManager.emit('APPO_PAGE_STOP_WAIT')
      status.take({ status: ON, pwd: '' })
      Toast.show(wasOn ? '该模式已经开启过啦~' : '青少年模式已开启~', 'bottom')
    } catch (error) {
      tellFailure(error)
    }
  },

  /** True if the mode is off now. If not, the user has been told why, as after a wrong password. */
  async close(psw: string): Promise<boolean> {
    try {
      await surely(
        () => Net.adolescentModeClose({ psw }),
        async () => !(await isOnAtServer()),
      )
      status.take({ status: OFF, pwd: '' })
      Toast.show('青少年模式已关闭~', 'bottom')
      return true
    } catch (error) {
      tellFailure(error)
      return false
    }
  },
}
