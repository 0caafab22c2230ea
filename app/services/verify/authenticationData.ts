import { FEMALE, PASSED, REVIEWING } from '@contract/codes'
import type { UserIdentify } from '@contract/records/media'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Held } from '@/core/held'
import { afterOtherWindow } from '@/core/otherWindow'
import { Net } from '../net'

const KEPT = 300_000

export type CheckKey = Exclude<keyof UserIdentify, 'female_tips'>

/** The checks of the signed-in user and their states: one copy for every page that shows or changes them. */
export const AuthenticationData = new Held<UserIdentify>(Net.getUserIdentify, KEPT)

// Requested immediately, not when a page opens next: the user may be looking at the checks.
afterOtherWindow(AuthenticationData.renew)

/** The user has handed in something for a check: marks the check as under review. */
export function nowReviewing(key: CheckKey, item: Partial<UserIdentify[CheckKey]>): void {
  AuthenticationData.change((checks) => ({
    ...checks,
    [key]: { ...checks[key], reason: '', ...item, status: REVIEWING },
  }))
  AuthenticationData.renew() // The check may have been decided before the server's reply arrived.
}

/** A hint at what the next check brings. Women who have passed all are advised to change their videos regularly. */
export function getNotRealType(checks: UserIdentify | null = AuthenticationData.value): string {
  if (SystemConfig.isAuditMode || !checks) return ''
  const isWoman = Global.sex === FEMALE
  const isOpen = (key: CheckKey) => checks[key].status !== PASSED
  if (isOpen('real_name')) return isWoman ? '完成实名认证积分翻倍' : '完成实名认证领取金豆'
  if (isOpen('real_person')) return '完成真人认证解锁更多权限'
  if (isWoman && isOpen('cover_video')) return '上传封面视频开启速配'
  if (isOpen('home_video')) return '上传主页视频获得更多关注'
  return isWoman ? '定时更换视频,解锁更多流量' : ''
}
