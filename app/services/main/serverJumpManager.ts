import { EventManager } from '@/core/events'
import { Navigator } from '@/navigation/navigator'
import type { PlainRoute, RouteName, Routes } from '@/navigation/routeTable'
import { KeFuManager } from '../help/keFuManager'

type NumberedRoute = { [Name in RouteName]: number extends Routes[Name] ? Name : never }[RouteName]

/** The positions of the main frame's tabs, by the names that the server has for them. */
const tabs: Record<string, number> = {
  FRIEND: 0,
  SOCIAL: 1,
  GRAB_CHAT_VIDEO: 2,
  CHAT_DIALOG: 3,
  CHAT: 3,
}

/** The pages that the server may open by name. They are safe, since opening them only shows something. */
const pages: PlainRoute[] = [
  'AUTHENTICATION',
  'BIND_INVITE_CODE',
  'BIND_PHONE',
  'BLACK_LIST',
  'BLIND_BOX',
  'CALLING_CONTACT',
  'CALL_RECORD',
  'CHARGE_SETTING',
  'COIN_RECORD',
  'CONVENTION',
  'COVER_AUTHENTICATION',
  'CUSTOMER_SERVICE',
  'CUSTOMER_SERVICE_DIALOG',
  'DRAMA_PAGE',
  'EDITPROFILE',
  'EFFECTS_BEAUTY_SETTING',
  'EXCHANGE_RECORD',
  'FEEDBACK',
  'FEMALE_EXCHANGE',
  'FEMALE_GROW_UP',
  'FRAUD_PREVENTION',
  'FU_LI',
  'GRAB_CHAT_VIDEO',
  'GRAB_CHAT_VOICE',
  'GUARD_LIST',
  'HOME_COVER_AUTHENTICATION',
  'INVITE',
  'MAIL_LIST',
  'MARKET',
  'MY_ALBUM',
  'ONLINE_NOTICE',
  'ON_TV',
  'PRIVACY_SETTING',
  'REAL_NAME_AUTHENTICATION',
  'REAL_PERSON_AUTHENTICATION',
  'RECENT_VISIT',
  'SAY_HELLO_SETTING',
  'SCORE_RECORD',
  'SEARCH_USER',
  'SETTING',
  'SOCIAL_NOTICE',
  'SOCIAL_RELEASE',
  'SUPER_INVITE',
  'SYSTEM_MESSAGE',
  'TAG_SETTING',
  'TEST_PAGE',
  'TREASURY',
  'VIOLATION',
  'VOICE_RECORD',
  'VP_PAGE',
  'WALLET',
]

/** Pages that the server may open with a number: the id of a user, topic or blind box, or the tab to show first. */
const numberedPages: NumberedRoute[] = [
  'FRIENDS_LIST',
  'GIFT_BLIND_BOX',
  'GIFT_WALL',
  'GUARD_RANK',
  'MAIL_LIST',
  'MALE_EXCHANGE',
  'PERSONAL_PAGE',
  'SOCIAL_USER',
  'SUBJECT_INFO',
]

const PAGE = '1'

const pageNamed = (key: string) => pages.find((page) => page === key)

const ignore = () => console.warn('the server named a page that it may not open')

function showTab(key: string): void {
  if (!Object.hasOwn(tabs, key)) return ignore()
  Navigator.backToRoot()
  EventManager.emit('MAIN_FRAME_VIRTUAL_SWITCH', tabs[key]!)
}

/** Opens the pages and tabs that the server names. */
export const ServerJumpManager = {
  /** Opens the tab or page where a task can be done. A page replaces the open one, unless that is the main frame. */
  jumpRoute(key: string): void {
    if (key === '') return
    const page = Object.hasOwn(tabs, key) ? undefined : pageNamed(key)
    if (!page) showTab(key)
    else if (Navigator.isOnRoot) void Navigator.push(page)
    else Navigator.replace(page)
  },

  /** Opens a page by its name. Does nothing if the name is not in `pages`. */
  openPage(name: string): void {
    const page = pageNamed(name)
    if (page) void Navigator.push(page)
    else ignore()
  },

  /** Follows the link of a notice. `target` names a page or tab if `type` is 1 or missing; else it is a web address. */
  openLink(type: unknown, target: string, argument?: unknown): void {
    if (String(type ?? PAGE) !== PAGE) return void Navigator.push('COMMON_WEB_VIEW', target)
    if (target === 'CUSTOMER_SERVICE') return KeFuManager.startChat()
    const numbered = numberedPages.find((page) => page === target)
    if (numbered && Number.isInteger(argument)) return void Navigator.push(numbered, argument as number)
    const page = pageNamed(target)
    if (page) void Navigator.push(page)
    else showTab(target)
  },
}
