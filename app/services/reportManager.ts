import { type AccostWayEnum, ReportEnum, type ToChatWayEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { dayStamp } from '@/core/time'
import { Net } from './net'

/** A report that gets lost is not sent again that day. */
const sendAway = (report: Promise<unknown>) => void report.catch(() => {})

/** Women report only that they open a chat; the sign-up is reported by everybody. */
function isTracked(event: ReportEnum): boolean {
  if (SystemConfig.isAuditMode) return false
  return (
    event === ReportEnum.REG_PAGE ||
    event === ReportEnum.INIT_REG ||
    event === ReportEnum.CHAT ||
    Global.sex !== 3
  )
}

/** Tells the server which steps a user reaches, each at most once a day. */
export const ReportManager = {
  report(event: ReportEnum): void {
    const { profile } = Global
    const today = dayStamp(new Date())
    if (!isTracked(event)) return
    if (event === ReportEnum.REG_PAGE) {
      if (profile.loginPageReport === today) return
      profile.loginPageReport = today
      return sendAway(Net.reportRegPage())
    }
    if (profile.id === null) return
    profile.reportRecord ??= new Map()
    const days = profile.reportRecord.get(profile.id) ?? new Map<number, number>()
    if (days.get(event) === today) return
    profile.reportRecord.set(profile.id, new Map(days).set(event, today))
    sendAway(Net.reportAppClick({ type: event }))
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
}
