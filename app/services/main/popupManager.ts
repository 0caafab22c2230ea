import { reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'

const PAUSE = 300

type Opener = () => Promise<unknown>

let queue: Opener[] = []
let running = false
let pause = 0

/** A popup that fails to open counts as closed. */
async function run(opener: Opener): Promise<void> {
  running = true
  try {
    await opener()
  } catch (error) {
    console.warn('popup skipped', error)
  } finally {
    running = false
    popupNext()
  }
}

/** Nothing comes between the user and a call. */
const isFree = () => !running && !layers.isPopupShowing && !Navigator.isCallPageOpen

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
