import { runInAction } from 'mobx'

const FRAME = 16

function run(work: () => void): void {
  try {
    work()
  } catch (error) {
    // A syntax error may quote the message, which must not be logged.
    console.error('【Kivora】<IM>:event not handled', error instanceof SyntaxError ? '' : error)
  }
}

let waiting: (() => void)[] | null = null

function flush(): void {
  const batch = waiting!
  if (batch.length === 0) return void (waiting = null)
  waiting = []
  setTimeout(flush, FRAME)
  runInAction(() => batch.forEach(run))
}

/**
 * Runs `work` immediately if nothing has run in this frame yet. Otherwise `work` waits for the end of the frame, and
 * runs together with everything else that waits, so that a burst of events redraws the screen once. If one fails, the
 * others still run.
 */
export function inBatches(work: () => void): void {
  if (waiting) return void waiting.push(work)
  waiting = []
  setTimeout(flush, FRAME)
  run(work)
}
