import { when } from 'mobx'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { keptPages } from '@/navigation/keptPages'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { isOutdated } from '@/platform/release'

const PAUSE = 2 * 60 * 60 * 1000
const FORCED = 1

const TITLE = '发现新版本'
const REFRESH = '刷新'

/** Whoever cannot load the code of calls has none. */
const calls = () =>
  import('../call/callManager').then(
    ({ CallManager }) => CallManager,
    () => ({ call: null }),
  )

/** A reload would end a call. */
async function noCall(): Promise<void> {
  const held = await calls()
  await when(() => held.call === null)
}

/** The user comes back to where he is now. */
function restart(): void {
  keptPages.keep()
  location.reload()
}

/** For code that cannot be fetched: it may have gone with its release. */
export async function restartIfOutdated(): Promise<void> {
  if (!(await isOutdated())) return
  if ((await calls()).call) Toast.show('Kivora已更新,请在通话结束后重试', 'center')
  else restart()
}

/** In a browser the newer app is a reload away. One that is forced leaves no other choice. */
export async function showUpgrade(): Promise<void> {
  const { desc, is_force } = SystemConfig.version.value ?? {}
  const content = desc || '刷新后即可使用最新版本'
  if (is_force === FORCED)
    await Popup.showCommonNoticePopup(TITLE, content, { bgClose: false, btnText: REFRESH })
  else if (!(await Popup.showCommonConfirmPopup(TITLE, content, { confirmText: REFRESH }))) return
  await noCall()
  restart()
}

/** Offers a newer app at most every two hours, and never during a call. */
export async function offerUpgrade(): Promise<void> {
  await noCall()
  const cache = Global.profile.popupManagerCache
  if (cache && Date.now() - cache.versionLastPopupTime < PAUSE) return
  Global.profile.popupManagerCache = {
    signLastPopupTime: 0,
    dynamicLastPopupTime: 0,
    ...cache,
    versionLastPopupTime: Date.now(),
  }
  await showUpgrade()
}
