import { reaction } from 'mobx'
import { followDays } from '@/core/day'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { Popup } from '@/navigation/popup'
import { setCrashUser } from '@/platform/crashReporter'
import { isPageVisible, onLifecycle, whenInUse } from '@/platform/lifecycle'
import { permissions } from '@/platform/permissions'
import { ActivityManager } from '../activity/activityManager'
import { appState } from './appState'
import { BeautyManager } from '../beauty/beautyManager'
import { ChatSetting } from '../chat/chatSetting'
import { watchMessageTab } from '../messages/messageTab'
import { TopBanners } from '../messages/topBanners'
import { Stickers } from '../chat/stickers'
import { GiftEffects } from '../gifts/giftEffects'
import { GiftManager } from '../gifts/giftManager'
import { ImSession } from '../im/imSession'
import { ItemManager } from '../mall/itemManager'
import { Net } from '../net'
import { PermissionManager } from '../permissionManager'
import { PopupManager } from './popupManager'
import { SystemUpdateManager } from './systemUpdateManager'
import { TeenagersMode } from '../settings/teenagersMode'
import { startTasks } from '../tasks/tasks'
import { UserModel } from '../mine/userModel'
import { watchRuleVideo } from '../verify/ruleVideo'
import { resumePayment } from '../wallet/payment'
import { UserStatusManager } from '../mine/userStatusManager'

/** Requests for data that the app can start without. */
const inBackground = [
  Net.getUserInfo,
  ChatSetting.intimacyConfig.get,
  Stickers.packs.get,
  ItemManager.getList,
  GiftManager.requestGiftDataAndSave,
]

/** Asks the user to allow notifications: once on this device, and only if the browser can still ask for it. */
async function requestNotificationPermission(): Promise<void> {
  if (Global.profile.hasRequestNotification) return
  if ((await permissions.status('notification')) !== 'denied') return
  PopupManager.tryToPopup(async () => {
    if (!(await Popup.showPermissionTip('我们将申请您的通知权限以让您可以及时收到新消息推送'))) return
    Global.profile.hasRequestNotification = true
    // The browser's own question may stay unanswered. The other popups do not wait for it.
    void PermissionManager.request('notification', { showToSetting: false }).catch(() => {})
  })
}

/** The message service and the heartbeat run while the user is signed in, unless teenager mode is on. */
function keepInTouch(): () => void {
  const { session } = Global
  const start = () => {
    if (session !== Global.session || TeenagersMode.isOn) return
    ImSession.start()
    UserStatusManager.init()
  }
  return reaction(
    () => TeenagersMode.isOn,
    (isClosed, wasClosed) => {
      if (isClosed) {
        ImSession.end()
        UserStatusManager.stopHeartBeat()
        TopBanners.clear()
      } else if (wasClosed) {
        // If the mode was ended in another window, that one stays connected until the user comes back to this one.
        whenInUse(start)
      } else start()
    },
    { fireImmediately: true },
  )
}

/** Starts everything that a signed-in user needs, each time the main frame opens. Returns a function that ends it. */
export function initModule(): () => void {
  for (const load of inBackground) void untilLoaded(load)
  void setCrashUser(UserModel.userInfo?.show_number)
  resumePayment()
  SystemConfig.init({ tourist: false })
  BeautyManager.checkBeautySetting()
  void requestNotificationPermission()
  appState.isVisible = isPageVisible()
  const ends = [
    SystemUpdateManager.start(),
    followDays(),
    startTasks(),
    keepInTouch(),
    ImSession.end,
    watchMessageTab(),
    watchRuleVideo(),
    GiftEffects.start(),
    ActivityManager.start(),
    onLifecycle((state) => {
      appState.isVisible = state === 'resumed'
      UserStatusManager.handleAppState(state)
    }),
  ]
  return () => ends.forEach((end) => end())
}
