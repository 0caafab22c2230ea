import { FEMALE, MALE } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ReportEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { ReportManager } from './reportManager'

const sent = vi.hoisted((): number[] => [])
vi.mock('../net', () => ({
  Net: {
    reportAppClick: async ({ type }: { type: number }) => void sent.push(type),
    reportRegPage: async () => void sent.push(0),
  },
}))

function signIn(id: number, sex: number): void {
  Global.profile.id = id
  Global.profile.userInfo = { id, sex } as UserInfo
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 12) })
  sent.length = 0
  Global.profile.reportRecord = null
  Global.profile.loginPageReport = null
  SystemConfig.isAuditMode = false
})
afterEach(() => vi.useRealTimers())

test('a step is reported once by each user and day', () => {
  const reports = () => {
    for (const id of [1, 2, 1]) {
      signIn(id, MALE)
      ReportManager.report(ReportEnum.HOME_PAGE)
      ReportManager.report(ReportEnum.REG_PAGE)
    }
    return sent.splice(0)
  }
  expect(reports()).toEqual([21, 0, 21])
  vi.setSystemTime(new Date(2026, 1, 5, 12))
  expect(reports()).toEqual([21, 0, 21])
})

test.each([
  ['a man', MALE, false, [21, 38, 20, 0]],
  ['a woman', FEMALE, false, [38, 20, 0]],
  ['a man in audit mode', MALE, true, []],
])('%s reports what is asked of him', (_, sex, isAuditMode, expected) => {
  signIn(1, sex)
  SystemConfig.isAuditMode = isAuditMode
  const { HOME_PAGE, CHAT, INIT_REG, REG_PAGE } = ReportEnum
  for (const event of [HOME_PAGE, CHAT, INIT_REG, REG_PAGE]) ReportManager.report(event)
  expect(sent).toEqual(expected)
})

test('what a chat, a greeting or a recharge came from decides what is reported', () => {
  signIn(1, MALE)
  ReportManager.reportToChat('FANS_LIST')
  ReportManager.reportToChat('PERSONAL_PAGE')
  ReportManager.reportAccostSuccess('VIDEO_APPO')
  ReportManager.reportRecharge('VP')
  ReportManager.reportRechargeSuccess('VP')
  ReportManager.reportRechargeSuccess('VOICE_YH_CALL')
  expect(sent).toEqual([43, 40, 41, 14, 31])
})
