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
      // Older browsers have none, and a low battery refuses it: the call goes on with a dark screen.
      console.info(`【Kivora】<wakeLock>:${(error as Error).name}`)
    }
  }

  void hold()
  // A hidden page loses it.
  const stopListening = onLifecycle((state) => state === 'resumed' && void hold())
  return () => {
    isOver = true
    stopListening()
    void lock?.release()
  }
}
