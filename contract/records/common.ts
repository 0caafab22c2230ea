import { any, int, intMap, list, opt, record, str, type Infer } from '../codec'

export const IdReq = record({
  id: int,
  type: opt(int), // an option of the endpoint
  last_id: opt(int), // a paging cursor, or a second id
})
export type IdReq = Infer<typeof IdReq>

export const TypeReq = record({ type: int })
export type TypeReq = Infer<typeof TypeReq>

export const SysReportReq = TypeReq
export type SysReportReq = TypeReq

export const UserIdReq = record({
  to_user_id: int,
  type: opt(int), // follow and block: 1 do, 2 undo
})
export type UserIdReq = Infer<typeof UserIdReq>

export const PageReq = record({
  page: int, // from 1
  type: opt(int), // a filter of the list
  longitude: opt(str), // the position: only for the nearby feed
  latitude: opt(str),
})
export type PageReq = Infer<typeof PageReq>

export const LastIdReq = record({
  last_id: int, // 0 for the first page, then that of the previous reply
  type: opt(int),
})
export type LastIdReq = Infer<typeof LastIdReq>

/** The id of a created object. */
export const IdRsp = record({ id: int })
export type IdRsp = Infer<typeof IdRsp>

/** Ids mapped to numbers: gifts to how many were received, feed notifications to their status. */
export const MapRsp = record({ list: intMap(int) })
export type MapRsp = Infer<typeof MapRsp>

export const CommonStatusRsp = record({ status: int }) // 1 accepted
export type CommonStatusRsp = Infer<typeof CommonStatusRsp>

/** A table for the spreadsheet export: column titles and rows. */
export const DataExport = record({ header: list(str), list: list(list(any)) })
export type DataExport = Infer<typeof DataExport>

/** A report of a user or a post, or feedback about the app (without target, reason and scene). */
export const ReportReq = record({
  content: str,
  to_user_id: opt(int), // the reported target
  pic: list(str),
  contact: str,
  contact_type: int, // 0 none, else the position in System.CONTACT_TYPE, from 1
  type: opt(int), // the reason: the position in System.REPORT_TYPE, from 1
  scene: opt(int), // 1 a user, 2 a post
})
export type ReportReq = Infer<typeof ReportReq>
