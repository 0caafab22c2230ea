import { reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'

const PAUSE = 300
/** An opener that shows nothing for so long does not hold up the others any more. */
const PATIENCE = 10_000

type Opener = () => Promise<unknown>

let queue: Opener[] = []
let running = false
let pause = 0

/** Resolves when no popup has shown for a while. */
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

/** A popup that fails to open counts as closed. */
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

const isFree = () => !running && !layers.isPopupShowing && !Navigator.isOnAir

function popupNext(): void {
  clearTimeout(pause)
  if (queue.length === 0) return
  pause = window.setTimeout(() => {
    if (!isFree() || !Navigator.isOnRoot) return
    const next = queue.shift()
    if (next) void run(next)
  }, PAUSE)
}

/** Popups that must not pile up on the home screen open here, one after the other, while the main frame is on top. */
export const PopupManager = {
  /** Takes a function that opens a popup and completes when it has closed. */
  tryToPopup(opener: Opener): void {
    if (queue.length === 0 && isFree()) return void run(opener)
    queue.push(opener)
    popupNext()
  },
}

reaction(
  () => !layers.isPopupShowing && Navigator.isOnRoot,
  (mayOpen) => mayOpen && popupNext(),
)

atLogout(() => (queue = []))
