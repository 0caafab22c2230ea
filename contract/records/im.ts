import { type Infer, any, bool, dict, int, list, num, opt, record, str } from '../codec'
import { TypeReq } from './common'
import { UserAccountInfo, UserChangeSignal } from './user'

/** The envelope of every message: chat messages ("send_message") and server signals alike. */
export const IMMsgData = record({
  type: str,
  msg: str, // line shown in a push
  data: any, // payload, see `signals`
})
export type IMMsgData = Infer<typeof IMMsgData>

/** A chat message as its sender writes it; everybody reads it as `IMChatData`. */
export const IMSendMsg = record({
  message_type: int,
  send_user_id: int,
  recv_user_id: int,
  content: opt(str),
  score: opt(num),
  coin: opt(int),
  attr: dict(any), // an `IMChatAttr`, or the attributes of the record that the server made
  create_time: opt(str), // always null, as is the id: the receiving side fills them in
  id: opt(int),
  get_expire_time: opt(str),
})
export type IMSendMsg = Infer<typeof IMSendMsg>

export const IMChatAttr = record({
  link: opt(str), // always null, as is the duration
  duration: opt(int),
  chat_id: opt(int), // the topic or challenge answered
  select: opt(int), // id of the quick text, common word or emoji; number of the option, from 1
  category: opt(int), // of the common word
  type: opt(int), // 1 common word, 2 quick text, null typed text
  version: str,
  platform: str,
  device_type: int,
  title: opt(str),
  option: opt(str),
})
export type IMChatAttr = Infer<typeof IMChatAttr>

export const IMPushExt = record({
  type: int, // 1 chat message
  userId: int, // the sender
  content_id: any, // always null, as is the time range
  time_range: any,
})
export type IMPushExt = Infer<typeof IMPushExt>

export const IMChatData = record({
  id: opt(int), // the server's id: revokes the message, answers a topic or challenge
  message_type: int, // a `MessageKind`
  timestamp: opt(num),
  msg_id: opt(str), // the message service's id
  msg_key: opt(str),
  content: str,
  create_time: str,
  get_expire_time: opt(str), // until then the receiver's reward is shown
  reason: opt(str), // why nothing was charged
  get_status: opt(int),
  recv_show_flg: opt(int),
  recv_user_id: int,
  room_flg: str, // both user ids, the larger first, joined by "_"
  score: num, // points credited to the receiver
  send_show_flg: opt(int),
  send_status: opt(int),
  send_user_id: int,
  stranger_flg: opt(int),
  chat_card_flg: int, // 1 paid with a chat card
  accost_card_flg: int, // 1 paid with a greeting card
  coin: opt(int), // coins charged to the sender
  isSelf: opt(bool),
  isPeerRead: opt(bool),
  attr: dict(any), // what the kind needs
  status: opt(int), // `SENT`, `LOCAL` or `REVOKED`
})
export type IMChatData = Infer<typeof IMChatData>

export const IMSystemNotifyData = record({
  user_id: int,
  message_type: int, // 6 welcome, else a common notification
  content: str,
  create_time: str,
  title: str,
  extra_data: opt(dict(any)), // jump_type, jump_route, jump_params, jump_desc
  change_set: opt(UserChangeSignal),
})
export type IMSystemNotifyData = Infer<typeof IMSystemNotifyData>

export const IMChatDialogInfo = record({
  id: int, // the partner
  real_person_auth: int,
  real_name_auth: int,
  birthday: str,
  create_time: str,
  avatar: str,
  avatar_frame: int,
  sex: int,
  group_flg: int,
  member_flg: int,
  select: opt(int),
  nickname: str,
  intimacy: num,
  online: int,
  new_flg: int,
  stranger_flg: int,
  remark: str,
  online_message_notice: int, // 1 on, 2 off
  stealth: opt(int), // 1 on, 2 off
  active_user_id: int,
  status: int, // 1 normal, else the conversation ends
  reply_award_expire_time: opt(int), // seconds since the epoch
})
export type IMChatDialogInfo = Infer<typeof IMChatDialogInfo>

export const IMChatDialogInfoReq = record({ to_user_ids: str /* joined by "," */ })
export type IMChatDialogInfoReq = Infer<typeof IMChatDialogInfoReq>

/** Kept by the app for each `OnlineNoticeSignal`. */
export const MyOnlineNotice = record({ noticeTime: str, idList: list(int), nameList: list(str) })
export type MyOnlineNotice = Infer<typeof MyOnlineNotice>

export const SendMediaMsgReq = record({
  to_user_id: int,
  message_type: int, // a voice or a picture
  link: opt(str),
  duration: opt(int), // seconds, voice only
})
export type SendMediaMsgReq = Infer<typeof SendMediaMsgReq>

export const SendMediaMsgRsp = record({
  message: IMChatData,
  customer_service: int, // 1: the client sends the message on, else it only adds it locally
  account: opt(UserAccountInfo),
})
export type SendMediaMsgRsp = Infer<typeof SendMediaMsgRsp>

export const RevokeMsgReq = record({ to_user_id: int, id: int /* the message */ })
export type RevokeMsgReq = Infer<typeof RevokeMsgReq>

export const IMTestReq = TypeReq
export type IMTestReq = TypeReq
