import { Navigator } from '@/navigation/navigator'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import type { PlainRoute } from '@/navigation/routeTable'
import { copy } from '@/services/copy'

/** The pages that a web page may open. They only act for the user after a tap. */
const openable: PlainRoute[] = [
  'AUTHENTICATION',
  'BIND_INVITE_CODE',
  'BLIND_BOX',
  'CHARGE_SETTING',
  'CUSTOMER_SERVICE',
  'EDITPROFILE',
  'FEEDBACK',
  'FEMALE_GROW_UP',
  'FU_LI',
  'GRAB_CHAT_VIDEO',
  'GRAB_CHAT_VOICE',
  'INVITE',
  'MARKET',
  'MY_ALBUM',
  'REAL_NAME_AUTHENTICATION',
  'REAL_PERSON_AUTHENTICATION',
  'SAY_HELLO_SETTING',
  'SOCIAL_RELEASE',
  'SUPER_INVITE',
  'TAG_SETTING',
  'TREASURY',
  'VP_PAGE',
  'WALLET',
]

const invite = (address: string) => void Popup.showInvitePosterPopup(address)

function open(name: string, how: (name: PlainRoute) => unknown): void {
  const route = openable.find((route) => route === name)
  if (route) how(route)
  else console.warn('a web page asked for a page that it may not open')
}

const actions: Record<string, (argument: string) => void> = {
  1: (text) => void copy(text),
  2: invite,
  3: invite,
  4: (text) => void copy(text),
  5: (name) => open(name, (route) => Navigator.replace(route)),
  6: (name) => open(name, (route) => void Navigator.push(route)),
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
