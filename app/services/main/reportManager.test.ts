import { FEMALE, MALE } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ReportEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { ReportManager } from './reportManager'

const {
  APPO_ACCOST,
  APPO_RECHARGE_SUCCESS,
  CHAT,
  HOME_PAGE,
  INIT_REG,
  PERSONAL_PAGE_CHAT,
  RECHARGE_POPUP,
  REG_PAGE,
  TO_CHAT,
} = ReportEnum
/** Stands for `REG_PAGE` in `sent`, since this event has its own endpoint. */
const LOGIN_PAGE = 0

const sent = vi.hoisted((): number[] => [])
vi.mock('../net', () => ({
  Net: {
    reportAppClick: async ({ type }: { type: number }) => void sent.push(type),
    reportRegPage: async () => void sent.push(LOGIN_PAGE),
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

test('an event is reported once a day for each user', () => {
  const reports = () => {
    for (const id of [1, 2, 1]) {
      signIn(id, MALE)
      ReportManager.report(HOME_PAGE)
      ReportManager.report(REG_PAGE)
    }
    return sent.splice(0)
  }
  expect(reports()).toEqual([HOME_PAGE, LOGIN_PAGE, HOME_PAGE])
  vi.setSystemTime(new Date(2026, 1, 5, 12))
  expect(reports()).toEqual([HOME_PAGE, LOGIN_PAGE, HOME_PAGE])
})

test.each([
  ['all events are reported for a man', MALE, false, [HOME_PAGE, CHAT, INIT_REG, LOGIN_PAGE]],
  ['a visit to the home page is not reported for a woman', FEMALE, false, [CHAT, INIT_REG, LOGIN_PAGE]],
  ['nothing is reported in audit mode', MALE, true, []],
])('%s', (_, sex, isAuditMode, expected) => {
  signIn(1, sex)
  SystemConfig.isAuditMode = isAuditMode
  for (const event of [HOME_PAGE, CHAT, INIT_REG, REG_PAGE]) ReportManager.report(event)
  expect(sent).toEqual(expected)
})

test('the report about a chat, greeting or recharge depends on the page where it was started', () => {
  signIn(1, MALE)
  ReportManager.reportToChat('FANS_LIST')
  ReportManager.reportToChat('PERSONAL_PAGE')
  ReportManager.reportAccostSuccess('VIDEO_APPO')
  ReportManager.reportRecharge('VP')
  ReportManager.reportRechargeSuccess('VP')
  ReportManager.reportRechargeSuccess('VOICE_YH_CALL')
  expect(sent).toEqual([TO_CHAT, PERSONAL_PAGE_CHAT, APPO_ACCOST, RECHARGE_POPUP, APPO_RECHARGE_SUCCESS])
})
