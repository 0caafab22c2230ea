import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { copy } from '@/services/copy'
import { ServerJumpManager } from '@/services/main/serverJumpManager'

const invite = (address: string) => void Popup.showInvitePosterPopup(address)

const actions: Record<string, (argument: string) => void> = {
  1: (text) => void copy(text),
  2: invite,
  3: invite,
  4: (text) => void copy(text),
  5: (name) => ServerJumpManager.openPage(name, { replaces: true }),
  6: (name) => ServerJumpManager.openPage(name),
}

/**
 * Does what a web page requests in a message such as "6,WALLET": a key of `actions`, and an argument. Messages that
 * come while a page or popup opens or closes are ignored: they are due to the second tap of a double tap.
 */
export function obey(message: unknown): void {
  if (typeof message !== 'string' || layers.isMoving) return
  const [code, argument] = message.split(',')
  if (argument !== undefined && Object.hasOwn(actions, code!)) actions[code!]!(argument)
}
