import { type Infer, int, list, num, opt, record, str } from '../codec'

/** The overview of an agent's data centre. Every profit is in points. */
export const SuperInviteStatRsp = record({
  avatar: str,
  nickname: str,
  show_number: str,
  create_time: str,
  today_profit: num,
  yesterday_profit: num,
  week_profit: num,
  last_week_profit: num,
  month_profit: num,
  id: int,
  new_member: int,
  yesterday_new_member: int,
  total_member: int,
  yesterday_active_member: int,
  active_member: int,
  next_sp_num: int,
  current_online: int,
})
export type SuperInviteStatRsp = Infer<typeof SuperInviteStatRsp>

export const SuperInviteStatisticsReq = record({
  start_time: str, // YYYY-MM-DD
  end_time: str, // YYYY-MM-DD
  id: int,
  page: int,
  type: int, // 1 with the members' activity
  show_number: str, // the member searched, empty for all
})
export type SuperInviteStatisticsReq = Infer<typeof SuperInviteStatisticsReq>

export const SuperInviteDayTotalProfitItem = record({
  total_profit: num,
  msg_profit: num,
  vid_profit: num,
  gift_profit: num,
  voi_profit: num,
  supplement_dot: num,
})
export type SuperInviteDayTotalProfitItem = Infer<typeof SuperInviteDayTotalProfitItem>

export const SuperInviteDayProfitItemRsp = record({
  ...SuperInviteDayTotalProfitItem.shape,
  active_member: int,
  day: str,
})
export type SuperInviteDayProfitItemRsp = Infer<typeof SuperInviteDayProfitItemRsp>

export const SuperInviteDayProfitRsp = record({
  list: list(SuperInviteDayProfitItemRsp),
  total_data: opt(SuperInviteDayTotalProfitItem),
})
export type SuperInviteDayProfitRsp = Infer<typeof SuperInviteDayProfitRsp>

export const SuperInviteUserProfitItemRsp = record({
  total_profit: num,
  msg_profit: num,
  vid_profit: num,
  gift_profit: num,
  kn_gift_profit: num, // from backpack gifts
  supplement_dot: num,
  voi_profit: num,
  id: int,
  avatar: str,
  nickname: str,
  show_number: str,
  create_time: str,
  accost_num: int,
  online_time: int, // seconds
  recv_chat: int,
  reply_chat: int,
  recv_call: int,
  answer_call: int,
  reject_call: int,
  invite_call: int,
  msg_average_recv_time: int, // seconds
  call_average_recv_time: int, // seconds
  recent_login_time: str,
  sp_invite_nickname: str,
  sp_invite_show_number: str,
  has_connections: int,
  online: int, // 1 online
})
export type SuperInviteUserProfitItemRsp = Infer<typeof SuperInviteUserProfitItemRsp>

export const SuperInviteUserProfitRsp = record({
  list: list(SuperInviteUserProfitItemRsp),
  total_data: opt(SuperInviteDayTotalProfitItem),
})
export type SuperInviteUserProfitRsp = Infer<typeof SuperInviteUserProfitRsp>

export const SuperInviteApplyReq = record({ show_number: str })
export type SuperInviteApplyReq = Infer<typeof SuperInviteApplyReq>

export const SuperInviteApplyRecordItem = record({
  id: int,
  show_number: str,
  status: int, // 1 reviewing, 2 passed, 3 refused
  reason: str, // refused: why; passed: the opening information
  create_time: str,
  real_name: str,
})
export type SuperInviteApplyRecordItem = Infer<typeof SuperInviteApplyRecordItem>

export const SuperInviteApplyRecordRsp = record({ list: list(SuperInviteApplyRecordItem) })
export type SuperInviteApplyRecordRsp = Infer<typeof SuperInviteApplyRecordRsp>
