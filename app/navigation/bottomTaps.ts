import { Door } from './door'

/** One tab of the main frame. */
export interface BottomTap {
  title: string
  /** The names of the two icons of the tab begin with this text. */
  key: string
  page: Door<object>
  /** Whether the tab also shows in audit mode (see `SystemConfig.isAuditMode`). */
  inAuditMode: boolean
}

const bottomTaps: BottomTap[] = [
  {
    title: '首页',
    key: 'fate',
    page: new Door(() => import('@/features/home/FriendPage')),
    inAuditMode: true,
  },
  {
    title: '广场',
    key: 'square',
    page: new Door(() => import('@/features/feed/SocialPage')),
    inAuditMode: true,
  },
  {
    title: '速配',
    key: 'appo',
    page: new Door(() => import('@/features/match/wall/AppoPage')),
    inAuditMode: false,
  },
  {
    title: '消息',
    key: 'chat',
    page: new Door(() => import('@/features/messages/ChatNewPage')),
    inAuditMode: true,
  },
  { title: '我的', key: 'mine', page: new Door(() => import('@/features/mine/MinePage')), inAuditMode: true },
]

/** The first tab of a visitor. The other tabs lead visitors to the login. */
export const touristHome = new Door<object>(() => import('@/features/home/TouristFriendPage'))

/** The tabs in the order of the tab bar. */
export const getBottomTaps = (isAuditMode: boolean): BottomTap[] =>
  bottomTaps.filter((tap) => tap.inAuditMode || !isAuditMode)
