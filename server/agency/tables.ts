import type { SuperInviteDayProfitItemRsp, SuperInviteUserProfitItemRsp } from '@contract/records/agency'
import type { DataExport } from '@contract/records/common'
import { DETAILED } from './statistics'

type Columns<Row> = [title: string, cell: (row: Row) => string | number][]

const dayColumns: Columns<SuperInviteDayProfitItemRsp> = [
  ['统计日期', ({ day }) => day],
  ['总收益', ({ total_profit }) => total_profit],
  ['额外积分', ({ supplement_dot }) => supplement_dot],
  ['消息收益', ({ msg_profit }) => msg_profit],
  ['礼物收益', ({ gift_profit }) => gift_profit],
  ['视频收益', ({ vid_profit }) => vid_profit],
  ['音频收益', ({ voi_profit }) => voi_profit],
  ['活跃用户', ({ active_member }) => active_member],
]

const memberColumns: Columns<SuperInviteUserProfitItemRsp> = [
  ['用户编号', ({ show_number }) => show_number],
  ['昵称', ({ nickname }) => nickname],
  ['总收益', ({ total_profit }) => total_profit],
  ['消息收益', ({ msg_profit }) => msg_profit],
  ['视频收益', ({ vid_profit }) => vid_profit],
  ['音频收益', ({ voi_profit }) => voi_profit],
  ['礼物收益', ({ gift_profit, kn_gift_profit }) => gift_profit + kn_gift_profit],
  ['额外积分', ({ supplement_dot }) => supplement_dot],
  ['额外编号', ({ sp_invite_show_number }) => sp_invite_show_number],
]

const activityColumns: Columns<SuperInviteUserProfitItemRsp> = [
  ['在线时间(秒)', ({ online_time }) => online_time],
  ['搭讪数', ({ accost_num }) => accost_num],
  ['平均回复时间(秒)', ({ msg_average_recv_time }) => msg_average_recv_time],
  ['平均通话时长(秒)', ({ call_average_recv_time }) => call_average_recv_time],
  ['邀请通话', ({ invite_call }) => invite_call],
  ['收到消息', ({ recv_chat }) => recv_chat],
  ['回复消息', ({ reply_chat }) => reply_chat],
  ['收到通话', ({ recv_call }) => recv_call],
  ['接听通话', ({ answer_call }) => answer_call],
  ['拒绝通话', ({ reject_call }) => reject_call],
]

/** The app writes the rows in reverse order. They are also reversed here, so the file has the order of the screen. */
const table = <Row>(columns: Columns<Row>, rows: Row[]): DataExport => ({
  header: columns.map(([title]) => title),
  list: rows.toReversed().map((row) => columns.map(([, cell]) => cell(row))),
})

export const dayTable = (rows: SuperInviteDayProfitItemRsp[]) => table(dayColumns, rows)

export const memberTable = (rows: SuperInviteUserProfitItemRsp[], type: number) =>
  table(type === DETAILED ? [...memberColumns, ...activityColumns] : memberColumns, rows)
