import { runInAction } from 'mobx'

const FRAME = 16

function run(work: () => void): void {
  try {
    work()
  } catch (error) {
    // A syntax error quotes the message.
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
 * Does single things at once. What follows within the same frame waits for its end and is done together, so that the
 * screen is drawn once for a burst. One that fails does not hold up the others.
 */
export function inBatches(work: () => void): void {
  if (waiting) return void waiting.push(work)
  waiting = []
  setTimeout(flush, FRAME)
  run(work)
}
