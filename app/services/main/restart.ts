import { keptPages } from '@/navigation/keptPages'
import { Toast } from '@/navigation/toast'
import { isOutdated } from '@/platform/release'

/** A new start would end a call. Whoever cannot load the code of calls has none. */
export const calls = () =>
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
  if ((await calls()).call) Toast.show('Kivora已更新,请在通话结束后重试', 'center')
  else restart()
}
