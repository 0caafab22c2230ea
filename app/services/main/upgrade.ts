import { when } from 'mobx'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'

const PAUSE = 2 * 60 * 60 * 1000
const FORCED = 1

const TITLE = '发现新版本'
const REFRESH = '刷新'

/** The reload would end a call. Whoever cannot load the code of calls has none. */
async function noCall(): Promise<void> {
  const calls = await import('../call/callManager').catch(() => null)
  if (calls) await when(() => calls.CallManager.call === null)
}

/** In a browser the newer app is a reload away. One that is forced leaves no other choice. */
export async function showUpgrade(): Promise<void> {
  const { desc, is_force } = SystemConfig.version.value ?? {}
  const content = desc || '刷新后即可使用最新版本'
  if (is_force === FORCED)
    await Popup.showCommonNoticePopup(TITLE, content, { bgClose: false, btnText: REFRESH })
  else if (!(await Popup.showCommonConfirmPopup(TITLE, content, { confirmText: REFRESH }))) return
  await noCall()
  location.reload()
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
