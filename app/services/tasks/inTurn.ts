import { when } from 'mobx'
import { Global } from '@/core/global'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { Accost } from '../chat/accost'
import { GiftEffects } from '../gifts/giftEffects'

/** What has to be seen first: a call, the camera, a payment, the effect of a gift, a message. */
const isSomethingShown = () =>
  Navigator.isOnAir ||
  layers.isPaying ||
  GiftEffects.effects.current !== null ||
  Accost.celebration !== null ||
  Toast.current !== null

let last: Promise<unknown> = Promise.resolve()

/**
 * Shows what tells of an award, once its reply has come and the one before has been seen. It waits until nothing else is
 * shown, and is dropped when the user has signed out meanwhile.
 */
export function inTurn(show: () => Promise<unknown>, reply?: Promise<unknown>): void {
  const { session } = Global
  const showIt = async () => {
    await reply
    await when(() => !isSomethingShown())
    if (session === Global.session) await show()
  }
  last = last.then(showIt).catch((error) => console.warn('award not shown', error))
}
