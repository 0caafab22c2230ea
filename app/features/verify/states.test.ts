/*
 * Checks the labels of a check in the list and on its page, the order in which checks must be
 * passed, and the hint for the next check. The cases are tables of statuses, which `checksAt`
 * turns into the checks of a user. The hint also depends on the global sex and audit mode, so that
 * test sets both itself.
 */
import { FEMALE, MALE, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserIdentify, UserIdentifyItem } from '@contract/records/media'
import { describe, expect, test } from 'vitest'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { getNotRealType } from '@/services/verify/authenticationData'
import { missingBefore, pageState, rowState } from './states'

/**
 * `UNKNOWN` is a status without a label of its own; it tests the fallback to an empty text and the
 * tone 'none'.
 */
const [NONE, UNKNOWN] = [0, 4]

/** The checks of a user, with these statuses. Missing statuses are `NONE`. */
function checksAt(...[person, name, cover, home]: number[]): UserIdentify {
  // The default value also fills in statuses left out at the end: `checksAt(PASSED)` passes the
  // person check and leaves the other three at 0.
  const item = (status = NONE) => ({ status, reason: '' }) as UserIdentifyItem
  return {
    real_person: item(person),
    real_name: item(name),
    cover_video: item(cover),
    home_video: item(home),
    female_tips: '',
  }
}

test.each([
  [NONE, '未认证', '未上传', 'none', ''],
  [REVIEWING, '审核中', '审核中', 'reviewing', '审核中，请耐心等待'],
  [PASSED, '已认证', '已认证', 'passed', '认证通过'],
  [REFUSED, '不通过', '不通过', 'refused', '拒绝原因: 看不清'],
  [UNKNOWN, '', '', 'none', ''],
])('a check with the status %i is labelled "%s", and a video "%s"', (status, check, video, tone, onPage) => {
  // Both keys of a kind must read the same; only status 0 has a different label for videos.
  for (const key of ['real_person', 'real_name'] as const)
    expect(rowState(key, status)).toEqual({ text: check, tone })
  for (const key of ['cover_video', 'home_video'] as const)
    expect(rowState(key, status)).toEqual({ text: video, tone })
  expect(pageState(status, '看不清')).toMatchObject({ text: onPage, tone })
})

// The earliest gap wins: with the person check refused and the name check passed, `cover_video`
// still asks for 'real_person'. A check under review does not count as passed.
test.each([
  ['real_person', [NONE], null],
  ['real_name', [REVIEWING], 'real_person'],
  ['real_name', [PASSED], null],
  ['cover_video', [REFUSED, PASSED], 'real_person'],
  ['cover_video', [PASSED, REFUSED], 'real_name'],
  ['home_video', [PASSED, PASSED], null],
  ['rules', [PASSED, REVIEWING], 'real_name'],
  ['rules', [PASSED, PASSED], null],
] as const)('for %s, a user whose checks have the statuses %j first needs: %s', (key, statuses, missing) => {
  expect(missingBefore(key, checksAt(...statuses))).toBe(missing)
})

describe('the hint names the next check', () => {
  test.each([
    [[NONE], '完成实名认证积分翻倍', '完成实名认证领取金豆'],
    [[REVIEWING, PASSED], '完成真人认证解锁更多权限', '完成真人认证解锁更多权限'],
    [[PASSED, PASSED, REVIEWING, PASSED], '上传封面视频开启速配', ''],
    [[PASSED, PASSED, PASSED], '上传主页视频获得更多关注', '上传主页视频获得更多关注'],
    [[PASSED, PASSED, PASSED, PASSED], '定时更换视频,解锁更多流量', ''],
  ])('for the statuses %j, women read "%s", and men "%s"', (statuses, toWoman, toMan) => {
    // The sex is read from the global profile, so it must be set before each call.
    const hintFor = (sex: number) => {
      Global.profile.userInfo = { sex } as NonNullable<typeof Global.profile.userInfo>
      return getNotRealType(checksAt(...statuses))
    }
    // The end of each case leaves audit mode on, so the next one has to switch it off before it
    // expects a hint.
    SystemConfig.isAuditMode = false
    expect([hintFor(FEMALE), hintFor(MALE)]).toEqual([toWoman, toMan])
    SystemConfig.isAuditMode = true
    expect(hintFor(FEMALE)).toBe('')
  })
})
