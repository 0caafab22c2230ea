import { reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { mayPopUp } from './typing'

/** Milliseconds between two popups. */
const PAUSE = 300
/** After this many milliseconds without an open popup, the next one may open, even if the last `Opener` still runs. */
const PATIENCE = 10_000

type Opener = () => Promise<unknown>

let queue: Opener[] = []
let running = false
let pause = 0

/** Resolves when no popup has been open for `PATIENCE`. */
function nothingShows(signal: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    let timer = 0
    const stop = reaction(
      () => layers.isPopupShowing,
      (isShowing) => {
        clearTimeout(timer)
        if (!isShowing) timer = window.setTimeout(resolve, PATIENCE)
      },
      { fireImmediately: true },
    )
    signal.addEventListener('abort', () => (stop(), clearTimeout(timer)))
  })
}

/** Opens a popup. When it has closed or could not open, the next popup follows. */
async function run(opener: Opener): Promise<void> {
  running = true
  const ended = new AbortController()
  try {
    await Promise.race([opener(), nothingShows(ended.signal)])
  } catch (error) {
    console.warn('popup skipped', error)
  } finally {
    ended.abort()
    running = false
    popupNext()
  }
}

const mayOpen = () => mayPopUp() && !Navigator.isOnAir

function popupNext(): void {
  clearTimeout(pause)
  if (queue.length === 0) return
  pause = window.setTimeout(() => {
    if (running || !mayOpen() || !Navigator.isOnRoot) return
    const next = queue.shift()
    if (next) void run(next)
  }, PAUSE)
}

/**
 * Opens popups one after the other, so that they do not pile up. One that cannot open immediately waits until the main
 * frame is on top and the user is not writing.
 */
export const PopupManager = {
  /** Runs `opener` when its turn comes. It opens a popup, and resolves when the popup has closed. */
  tryToPopup(opener: Opener): void {
    if (queue.length === 0 && !running && mayOpen()) return void run(opener)
    queue.push(opener)
    popupNext()
  },
}

reaction(
  () => mayOpen() && Navigator.isOnRoot,
  (isTime) => isTime && popupNext(),
)

atLogout(() => (queue = []))
