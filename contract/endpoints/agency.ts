/*
 * Declares the calls for an agent's statistics and applications. The daily and the per-member
 * figures each come as a list and as an export, and these four share one request record.
 */
import { endpoint, raw } from '../endpoint'
import {
  SuperInviteApplyRecordRsp,
  SuperInviteApplyReq,
  SuperInviteDayProfitRsp,
  SuperInviteStatRsp,
  SuperInviteStatisticsReq,
  SuperInviteUserProfitRsp,
} from '../records/agency'
import { DataExport, IdReq, PageReq } from '../records/common'

// Agents: what their members do and earn, and how they get new members.
export const organizeStat = endpoint('/organize/stat2', IdReq, SuperInviteStatRsp)
export const organizeStatDay = endpoint(
  '/organize/stat_day2',
  SuperInviteStatisticsReq,
  SuperInviteDayProfitRsp,
)
/**
 * Takes the same request as `organizeStatDay`, so the filters behind a list can be passed on
 * unchanged to export it.
 */
export const organizeStatDayExport = endpoint(
  '/organize/stat_day_export',
  SuperInviteStatisticsReq,
  DataExport,
)
export const organizeStatChildMember = endpoint(
  '/organize/stat_child_member2',
  SuperInviteStatisticsReq,
  SuperInviteUserProfitRsp,
)
export const organizeStatChildMemberExport = endpoint(
  '/organize/stat_child_member_export',
  SuperInviteStatisticsReq,
  DataExport,
)
export const organizeApply = endpoint('/organize/apply', SuperInviteApplyReq, raw, { once: true })
export const organizeApplyRecord = endpoint('/organize/apply_record', PageReq, SuperInviteApplyRecordRsp)
