import { when } from 'mobx'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { loadCallManager, restart } from './restart'
import { afterTyping } from './typing'

const PAUSE = 2 * 60 * 60 * 1000
const FORCED = 1

const TITLE = '发现新版本'
const REFRESH = '刷新'

/** Resolves when there is no call, recording or purchase, which a reload would end. */
async function nothingRuns(): Promise<void> {
  const manager = await loadCallManager()
  // While the membership is being paid, there are moments without a popup. So its whole page counts.
  const isBuying = () => layers.isBuying || Navigator.topName === 'VP_PAGE'
  await when(() => manager.call === null && !Navigator.isOnAir && !isBuying())
}

/** Offers to reload the app, which brings the newer version. If that is forced, the popup has no other button. */
export async function showUpgrade(): Promise<void> {
  const { desc, is_force } = SystemConfig.version.value ?? {}
  const content = desc || '刷新后即可使用最新版本'
  if (is_force === FORCED)
    await Popup.showCommonNoticePopup(TITLE, content, { bgClose: false, btnText: REFRESH })
  else if (!(await Popup.showCommonConfirmPopup(TITLE, content, { confirmText: REFRESH }))) return
  await nothingRuns()
  restart()
}

/** Offers a newer app, at most every two hours. Waits while the user calls, records, buys coins or writes. */
export async function offerUpgrade(): Promise<void> {
  await nothingRuns()
  afterTyping(() => {
    const cache = Global.profile.popupManagerCache
    if (cache && Date.now() - cache.versionLastPopupTime < PAUSE) return
    Global.profile.popupManagerCache = {
      signLastPopupTime: 0,
      dynamicLastPopupTime: 0,
      ...cache,
      versionLastPopupTime: Date.now(),
    }
    void showUpgrade()
  })
}
