import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { NotifyUnreadModel } from '@/services/messages/notifyUnreadModel'

interface ChatTopTap {
  title: string
  icon: string
  route: 'MAIL_LIST' | 'RECENT_VISIT' | 'CALL_RECORD'
  /** Counts what is new on the page that the shortcut opens. */
  counter: 'follow' | 'visit' | 'call'
  inAuditMode: boolean
}

const taps: ChatTopTap[] = [
  { title: '通讯录', icon: 'chat/mail_list', route: 'MAIL_LIST', counter: 'follow', inAuditMode: true },
  { title: '谁看过我', icon: 'chat/who_look', route: 'RECENT_VISIT', counter: 'visit', inAuditMode: true },
  { title: '最近通话', icon: 'chat/recent_call', route: 'CALL_RECORD', counter: 'call', inAuditMode: false },
]

/** The tab of the contacts that lists the fans. */
const FANS = 3

/** The shortcuts above the conversations. */
export const chatTopTaps = (isAuditMode: boolean): ChatTopTap[] =>
  taps.filter(({ inAuditMode }) => inAuditMode || !isAuditMode)

export const hasNews = ({ counter }: ChatTopTap): boolean =>
  !SystemConfig.isAuditMode && NotifyUnreadModel.get(counter) !== 0

export function openChatTopTap({ route, counter }: ChatTopTap): void {
  const isNew = NotifyUnreadModel.get(counter) !== 0
  NotifyUnreadModel.reset(counter)
  if (route === 'MAIL_LIST') void Navigator.push(route, isNew ? FANS : 0)
  else void Navigator.push(route)
}
