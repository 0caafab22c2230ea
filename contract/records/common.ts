import { any, int, intMap, list, opt, record, str, type Infer } from '../codec'

export const IdReq = record({
  id: int,
  type: opt(int), // an option of the endpoint, such as the payment method
  last_id: opt(int), // to load more comments: the id of the last one so far; to remove a comment: its id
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
  type: opt(int), // only in the list of calls: 1 all, 2 unanswered calls
  longitude: opt(str), // the user's location, only for the list of posts nearby
  latitude: opt(str),
})
export type PageReq = Infer<typeof PageReq>

export const LastIdReq = record({
  last_id: int, // 0 for the first page, then the `last_id` of the previous reply
  type: opt(int), // in a ledger: 0 all, 1 income, 2 expenses
})
export type LastIdReq = Infer<typeof LastIdReq>

/** The id of the new picture, greeting and so on; for `bindInviteCode`, the id of the inviter. */
export const IdRsp = record({ id: int })
export type IdRsp = Infer<typeof IdRsp>

/** By gift id, how many a user has received; or by comment id, 1 not answered, 2 answered, 3 removed. */
export const MapRsp = record({ list: intMap(int) })
export type MapRsp = Infer<typeof MapRsp>

export const CommonStatusRsp = record({ status: int }) // 1 accepted, 2 refused
export type CommonStatusRsp = Infer<typeof CommonStatusRsp>

/** A table for a spreadsheet: column titles, and the rows in reverse order, so that the last row comes first. */
export const DataExport = record({ header: list(str), list: list(list(any)) })
export type DataExport = Infer<typeof DataExport>

/** A report about a user or a post, or feedback about the app (without target, reason and scene). */
export const ReportReq = record({
  content: str,
  to_user_id: opt(int), // id of the reported user or post
  pic: list(str),
  contact: str,
  contact_type: int, // 1 phone number, 2 WeChat, 3 QQ; 0 none
  type: opt(int), // the reason: its position in `REPORT_REASONS`, from 1
  scene: opt(int), // 1 a user, 2 a post
})
export type ReportReq = Infer<typeof ReportReq>
