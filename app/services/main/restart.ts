import { keptPages } from '@/navigation/keptPages'
import { Toast } from '@/navigation/toast'
import { isOutdated } from '@/platform/release'

/** Knows of the call that a new start would end. Where its code cannot be loaded there is none. */
export const loadCallManager = () =>
  import('../call/callManager').then(
    ({ CallManager }) => CallManager,
    () => ({ call: null }),
  )

/** Loads the page anew. The user comes back to where he is now. */
export function restart(): void {
  keptPages.keep()
  location.reload()
}

/** For code that cannot be fetched: it may have gone with its release. */
export async function restartIfOutdated(): Promise<void> {
  if (!(await isOutdated())) return
  if ((await loadCallManager()).call) Toast.show('Kivora已更新,请在通话结束后重试', 'center')
  else restart()
}
