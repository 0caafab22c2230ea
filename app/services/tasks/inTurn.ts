import { when } from 'mobx'
import { Global } from '@/core/global'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { Accost } from '../chat/accost'
import { GiftEffects } from '../gifts/giftEffects'
import { typing } from '../main/typing'

/** Whether an award has to wait: while the user calls, records, pays or writes, or for an animation or a toast. */
const mustWait = () =>
  typing.isOn ||
  Navigator.isOnAir ||
  layers.isPaying ||
  GiftEffects.effects.current !== null ||
  Accost.celebration !== null ||
  Toast.current !== null

let last: Promise<unknown> = Promise.resolve()

/**
 * Queues the popup of an award, which `show` opens. It waits for `reply`, for the popup before it, and until nothing
 * important would be covered. If the user has signed out by then, it does not open.
 */
export function inTurn(show: () => Promise<unknown>, reply?: Promise<unknown>): void {
  const { session } = Global
  const showIt = async () => {
    await reply
    await when(() => !mustWait())
    if (session === Global.session) await show()
  }
  last = last.then(showIt).catch((error) => console.warn('award not shown', error))
}
