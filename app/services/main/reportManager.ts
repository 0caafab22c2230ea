import { FEMALE } from '@contract/codes'
import { type AccostWayEnum, type RechargeWayEnum, ReportEnum, type ToChatWayEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { dayStamp } from '@/core/time'
import { Net } from '../net'

/** Whether an event is reported: none in audit mode, and for women only the sign-up and taps on the message tab. */
function isTracked(event: ReportEnum): boolean {
  if (SystemConfig.isAuditMode) return false
  return (
    event === ReportEnum.REG_PAGE ||
    event === ReportEnum.INIT_REG ||
    event === ReportEnum.CHAT ||
    Global.sex !== FEMALE
  )
}

/** What is reported when a recharge opens, and when it has succeeded. */
const recharges: Record<RechargeWayEnum, [opened: ReportEnum, succeeded?: ReportEnum]> = {
  VIDEO_CALL: [ReportEnum.VIDEO_RECHARGE, ReportEnum.VIDEO_RECHARGE_SUCCESS],
  VOICE_CALL: [ReportEnum.VOICE_RECHARGE, ReportEnum.VOICE_RECHARGE_SUCCESS],
  VIDEO_GRAB_CALL: [ReportEnum.VIDEO_MATCH_RECHARGE, ReportEnum.VIDEO_MATCH_RECHARGE_SUCCESS],
  VOICE_GRAB_CALL: [ReportEnum.VOICE_MATCH_RECHARGE, ReportEnum.VOICE_MATCH_RECHARGE_SUCCESS],
  VIDEO_YH_CALL: [ReportEnum.APPO_RECHARGE, ReportEnum.APPO_RECHARGE_SUCCESS],
  VOICE_YH_CALL: [ReportEnum.APPO_RECHARGE, ReportEnum.APPO_RECHARGE_SUCCESS],
  VIDEO_POPUP_CALL: [ReportEnum.VIDEO_POPUP_RECHARGE, ReportEnum.VIDEO_POPUP_RECHARGE_SUCCESS],
  VOICE_POPUP_CALL: [ReportEnum.VIDEO_POPUP_RECHARGE, ReportEnum.VIDEO_POPUP_RECHARGE_SUCCESS],
  GIFT_POPUP: [ReportEnum.RECHARGE_POPUP, ReportEnum.RECHARGE_POPUP_SUCCESS],
  COIN_NOTENOUGH_POPUP: [ReportEnum.RECHARGE_POPUP, ReportEnum.RECHARGE_POPUP_SUCCESS],
  RECHARGE_PAGE: [ReportEnum.RECHARGE_PAGE, ReportEnum.RECHARGE_PAGE_SUCCESS],
  VP: [ReportEnum.RECHARGE_POPUP],
}

/** Reports to the server what the user does: each event at most once a day. Lost reports are not repeated. */
export const ReportManager = {
  report(event: ReportEnum): void {
    const { profile } = Global
    const today = dayStamp(new Date())
    if (!isTracked(event)) return
    if (event === ReportEnum.REG_PAGE) {
      if (profile.loginPageReport === today) return
      profile.loginPageReport = today
      return void Net.reportRegPage()
    }
    if (profile.id === null) return
    profile.reportRecord ??= new Map()
    const days = profile.reportRecord.get(profile.id) ?? new Map<number, number>()
    if (days.get(event) === today) return
    profile.reportRecord.set(profile.id, new Map(days).set(event, today))
    void Net.reportAppClick({ type: event })
  },

  reportToChat(way: ToChatWayEnum): void {
    const events: Partial<Record<ToChatWayEnum, ReportEnum>> = {
      PERSONAL_PAGE: ReportEnum.PERSONAL_PAGE_CHAT,
      VIDEO_APPO: ReportEnum.APPO_CHAT,
    }
    ReportManager.report(events[way] ?? ReportEnum.TO_CHAT)
  },

  reportAccostSuccess(way: AccostWayEnum): void {
    const events: Partial<Record<AccostWayEnum, ReportEnum>> = {
      PERSONAL_PAGE: ReportEnum.PERSONAL_PAGE_ACCOST,
      VIDEO_APPO: ReportEnum.APPO_ACCOST,
    }
    ReportManager.report(events[way] ?? ReportEnum.ACCOST)
  },

  reportRecharge(way: RechargeWayEnum): void {
    ReportManager.report(recharges[way][0])
  },

  reportRechargeSuccess(way: RechargeWayEnum): void {
    const [, succeeded] = recharges[way]
    if (succeeded) ReportManager.report(succeeded)
  },
}
