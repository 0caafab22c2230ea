/*
 * Shows the user's contacts in tabs fed by one `RelationsState`. Each tab gives `PeopleTabs` a
 * function for the end of its rows: the last chat for intimates, a greeting button for the others.
 */
import type { UserSimpleListItem } from '@contract/records/discovery'
import { useState } from 'react'
import type { AccostWayEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import type { PageProps } from '@/navigation/routeTable'
import { AccostButton } from '@/ui/AccostButton'
import { useScreen } from '@/ui/useScreen'
import { LastChat } from './LastChat'
import { PeopleTabs } from './PeopleTabs'
import { RelationsState } from './relationsState'

/**
 * The outer call fixes the way that is passed on with a greeting, the inner one draws the button.
 * A missing `group_flg` becomes 1.
 */
const greeting =
  (way: AccostWayEnum) =>
  ({ id, avatar, nickname, sex, group_flg }: UserSimpleListItem) => (
    <AccostButton user={{ userId: id, avatar, nickname, sex, groupFlg: group_flg ?? 1 }} way={way} />
  )

const lastChat = (person: UserSimpleListItem) => <LastChat person={person} />

/** The user's contacts: people with intimacy, friends, people whom the user follows, and fans. */
export default function MailList({ args, close }: PageProps<number | void>) {
  const { intimates, friends, follows, fans } = useScreen(() => new RelationsState())
  // Keeps the value from the first rendering, so a later change cannot remove a tab and shift the
  // others while the page is open.
  const [isAuditMode] = useState(SystemConfig.isAuditMode)
  const tabs = [
    { title: '亲密关系', list: intimates, showsVip: true, end: lastChat },
    { title: '我的好友', list: friends, end: greeting('MUTUALFOLLOW_LIST') },
    { title: '我的关注', list: follows, end: greeting('FOLLOW_LIST') },
    { title: '我的粉丝', list: fans, end: greeting('FANS_LIST') },
  ]
  return (
    <PeopleTabs title="通讯录" tabs={isAuditMode ? tabs.slice(1) : tabs} first={args ?? 0} close={close} />
  )
}
