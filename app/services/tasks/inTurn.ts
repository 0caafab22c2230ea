import { when } from 'mobx'
import { Global } from '@/core/global'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { Accost } from '../chat/accost'
import { GiftEffects } from '../gifts/giftEffects'
import { mayPopUp } from '../main/typing'

/** Whether an award has to wait: while the user calls, records or pays, or for an animation or a toast. */
const isBusy = () =>
  Navigator.isOnAir ||
  layers.isPaying ||
  GiftEffects.effects.current !== null ||
  Accost.celebration !== null ||
  Toast.current !== null

let last: Promise<unknown> = Promise.resolve()

/**
 * Queues the popup of an award, which `show` opens. It waits for `reply`, for popups that open before it, and until
 * nothing important would be covered. If the user has signed out by then, it does not open.
 */
export function inTurn(show: () => Promise<unknown>, reply?: Promise<unknown>): void {
  const { session } = Global
  const { top } = layers
  const mayOpen = () => mayPopUp(top) && !isBusy()
  const showIt = async () => {
    await reply
    while (!mayOpen()) await when(mayOpen)
    if (session === Global.session) await show()
  }
  last = last.then(showIt).catch((error) => console.warn('award not shown', error))
}
