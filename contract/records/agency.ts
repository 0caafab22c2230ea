import { type Infer, int, list, num, opt, record, str } from '../codec'

/** Overview of an agent and the agent's members. Every profit is in points, earned by the members. */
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
  id: int, // 0: the user's own members
  page: int,
  type: int, // 1: also what the members do, such as greetings and calls
  show_number: str, // number of the member to search for; empty for all members
})
export type SuperInviteStatisticsReq = Infer<typeof SuperInviteStatisticsReq>

/** Points that members have earned, by source. */
export const SuperInviteDayTotalProfitItem = record({
  total_profit: num,
  msg_profit: num,
  vid_profit: num, // video calls
  gift_profit: num,
  voi_profit: num, // voice calls
  supplement_dot: num, // all other points, such as awards
})
export type SuperInviteDayTotalProfitItem = Infer<typeof SuperInviteDayTotalProfitItem>

export const SuperInviteDayProfitItemRsp = record({
  ...SuperInviteDayTotalProfitItem.shape,
  active_member: int,
  day: str, // YYYY-MM-DD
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
  gift_profit: num, // gifts that the giver has paid for
  kn_gift_profit: num, // gifts that the giver already owned
  supplement_dot: num,
  voi_profit: num,
  id: int,
  avatar: str,
  nickname: str,
  show_number: str,
  create_time: str, // when the user became a member
  accost_num: int, // greetings sent
  online_time: int, // seconds
  recv_chat: int,
  reply_chat: int,
  recv_call: int,
  answer_call: int,
  reject_call: int,
  invite_call: int, // calls placed
  msg_average_recv_time: int, // average seconds until a message was answered
  call_average_recv_time: int, // average length of a call, in seconds
  recent_login_time: str, // when the member was last online; empty if online now
  sp_invite_nickname: str, // nickname of the agent
  sp_invite_show_number: str, // number of the agent
  has_connections: int,
  online: int, // 1 online
})
export type SuperInviteUserProfitItemRsp = Infer<typeof SuperInviteUserProfitItemRsp>

export const SuperInviteUserProfitRsp = record({
  list: list(SuperInviteUserProfitItemRsp),
  total_data: opt(SuperInviteDayTotalProfitItem),
})
export type SuperInviteUserProfitRsp = Infer<typeof SuperInviteUserProfitRsp>

/** An agent asks for a user as a new member. */
export const SuperInviteApplyReq = record({ show_number: str })
export type SuperInviteApplyReq = Infer<typeof SuperInviteApplyReq>

export const SuperInviteApplyRecordItem = record({
  id: int,
  show_number: str,
  status: int, // 1 reviewing, 2 passed, 3 refused
  reason: str, // if refused, why; if passed, the numbers of member and agent, as text to pass on
  create_time: str,
  real_name: str, // masked unless passed
})
export type SuperInviteApplyRecordItem = Infer<typeof SuperInviteApplyRecordItem>

export const SuperInviteApplyRecordRsp = record({ list: list(SuperInviteApplyRecordItem) })
export type SuperInviteApplyRecordRsp = Infer<typeof SuperInviteApplyRecordRsp>
