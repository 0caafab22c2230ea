import { onLifecycle } from './lifecycle'

/** Keeps the screen on until the returned function runs. */
export function keepScreenOn(): () => void {
  let lock: WakeLockSentinel | null = null
  let isOver = false

  const hold = async () => {
    try {
      lock = await navigator.wakeLock.request('screen')
      if (isOver) await lock.release()
    } catch (error) {
      // Older browsers have no wake locks, others refuse them if the battery is low. The screen may then go dark.
      console.info(`【Kivora】<wakeLock>:${(error as Error).name}`)
    }
  }

  void hold()
  // The browser releases the lock when the page is hidden.
  const stopListening = onLifecycle((state) => state === 'resumed' && void hold())
  return () => {
    isOver = true
    stopListening()
    void lock?.release()
  }
}
