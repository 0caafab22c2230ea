import { observable, when } from 'mobx'
import { Global } from '@/core/global'
import { type Layer, layers } from '@/navigation/layers'

/** Milliseconds without a keystroke after which the user has paused, and not just chosen a word of an input method. */
const PAUSE = 3000

/** Whether the user is writing. Popups that open without a tap then wait: they would take the focus from the text. */
export const typing = observable({ isOn: false })

/**
 * Keeps `typing` up to date. Moving a slider counts as writing, too. Leaving the text field changes nothing: the user
 * may be tapping a button, and a popup would intercept that tap.
 */
export function followTyping(): void {
  let timer = 0
  const typed = () => {
    typing.isOn = true
    clearTimeout(timer)
    timer = window.setTimeout(() => (typing.isOn = false), PAUSE)
  }
  addEventListener('input', typed, true)
}

/**
 * Whether a popup may open by itself: not while the user is writing, and not over another popup. Popups that were
 * already open when `below` was the top layer do not count.
 */
export const mayPopUp = (below: Layer | null = null): boolean =>
  !typing.isOn && (!layers.isPopupShowing || layers.top!.id <= (below?.id ?? 0))

/**
 * Runs `open` as soon as the user is not writing, and has closed the popups that have opened in the meantime. Does
 * nothing if the session has ended by then.
 */
export function afterTyping(open: () => void): void {
  const { session } = Global
  const { top } = layers
  when(
    () => mayPopUp(top),
    () => session === Global.session && open(),
  )
}
