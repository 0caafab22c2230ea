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

/** The pages that the server and its web pages may open by name. They are safe: opening them only shows something. */
const pages: PlainRoute[] = [
  'ABOUT_US',
  'ACCOUNT_SETTING',
  'ACQUISITION',
  'ADD_COMMON_WORD',
  'AGREEMENT_CENTER',
  'AUTHENTICATION',
  'BIND_INVITE_CODE',
  'BIND_PHONE',
  'BLACK_LIST',
  'BLIND_BOX',
  'CALLING_CONTACT',
  'CALL_RECORD',
  'CALL_REMIND',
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
  'GRAB_MATCH_FEMALE_RECORD',
  'GRAB_MATCH_MALE_RECORD',
  'GUARD_LIST',
  'HOME_COVER_AUTHENTICATION',
  'INVITE',
  'MAIL_LIST',
  'MARKET',
  'MSG_NOTIFY_SETTING',
  'MY_ALBUM',
  'ONLINE_NOTICE',
  'ON_TV',
  'PRIVACY_SETTING',
  'REAL_NAME_AUTHENTICATION',
  'REAL_PERSON_AUTHENTICATION',
  'RECENT_VISIT',
  'SAY_HELLO_SETTING',
  'SAY_HELLO_VOICE_RECORD',
  'SCORE_RECORD',
  'SEARCH_USER',
  'SETTING',
  'SOCIAL_NOTICE',
  'SOCIAL_RELEASE',
  'SUPER_INVITE',
  'SUPER_INVITE_APPLY_RECORD',
  'SUPER_INVITE_CHILD_APPLY',
  'SUPER_INVITE_PROFIT_STATISTICS',
  'SYSTEM_MESSAGE',
  'SYSTEM_PERMISSION',
  'TAG_SETTING',
  'TEENAGERS_MODE',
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

  /** Opens a page by its name, over the others or in place of the open one. Ignores names that are not in `pages`. */
  openPage(name: string, { replaces = false } = {}): void {
    const page = pageNamed(name)
    if (!page) ignore()
    else if (replaces) Navigator.replace(page)
    else void Navigator.push(page)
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
