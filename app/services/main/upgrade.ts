import { when } from 'mobx'
import { Global } from '@/core/global'
import { Popup } from '@/navigation/popup'

const PAUSE = 2 * 60 * 60 * 1000

/** The reload would end a call. Whoever cannot load the code of calls has none. */
async function noCall(): Promise<void> {
  const calls = await import('../call/callManager').catch(() => null)
  if (calls) await when(() => calls.CallManager.call === null)
}

/** In a browser the newer app is a reload away. */
export async function showUpgrade(): Promise<void> {
  const agreed = await Popup.showCommonConfirmPopup('发现新版本', '刷新后即可使用最新版本', {
    confirmText: '刷新',
  })
  if (!agreed) return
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
