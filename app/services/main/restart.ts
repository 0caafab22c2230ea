import { keptPages } from '@/navigation/keptPages'
import { Toast } from '@/navigation/toast'
import { isOutdated } from '@/platform/release'

/** Loads `CallManager`, which knows whether there is a call. If its code cannot be loaded, there is no call. */
export const loadCallManager = () =>
  import('../call/callManager').then(
    ({ CallManager }) => CallManager,
    () => ({ call: null }),
  )

/** Reloads the app, and opens the same pages again. */
export function restart(): void {
  keptPages.keep()
  location.reload()
}

/**
 * Reloads the app if the server has another release, but not during a call. Runs when code cannot be loaded: the server
 * may have only the code of its own release.
 */
export async function restartIfOutdated(): Promise<void> {
  if (!(await isOutdated())) return
  if ((await loadCallManager()).call) Toast.show('Kivora已更新,请在通话结束后重试', 'center')
  else restart()
}
