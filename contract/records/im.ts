import { type Infer, any, bool, dict, int, list, num, opt, record, str } from '../codec'
import { TypeReq } from './common'
import { UserAccountInfo, UserChangeSignal } from './user'

/** The content of every message of the message service: a chat message ("send_message") or a signal of the server. */
export const IMMsgData = record({
  type: str, // a key of `signals`
  msg: str, // text of the push notification
  data: any, // the record that `signals` names for this type; an `IMSendMsg` if the app sends it
})
export type IMMsgData = Infer<typeof IMMsgData>

/** A chat message as the sender's app sends it. The server turns it into an `IMChatData`. */
export const IMSendMsg = record({
  message_type: int, // a `MessageKind`
  send_user_id: int,
  recv_user_id: int,
  content: opt(str),
  score: opt(num),
  coin: opt(int),
  attr: dict(any), // an `IMChatAttr`, or the `attr` of a message that the server has composed
  create_time: opt(str), // always null: the server sets the time
  id: opt(int), // always null: the server sets the id
  get_expire_time: opt(str),
})
export type IMSendMsg = Infer<typeof IMSendMsg>

/** What the sender's app adds to a message that the user has written. */
export const IMChatAttr = record({
  link: opt(str), // always null
  duration: opt(int), // always null
  chat_id: opt(int), // `id` of the topic or challenge that is answered
  select: opt(int), // id of the quick text, common word or sticker; or the chosen option of a topic, from 1
  category: opt(int), // of a common word: 1 the user's own, 2 one for everybody
  type: opt(int), // 1 common word, 2 quick text, null typed text
  version: str,
  platform: str,
  device_type: int,
  title: opt(str), // question of the topic
  option: opt(str), // text of the chosen answer
})
export type IMChatAttr = Infer<typeof IMChatAttr>

export const IMPushExt = record({
  type: int, // 1 chat message
  userId: int, // the sender
  content_id: any, // always null
  time_range: any, // always null
})
export type IMPushExt = Infer<typeof IMPushExt>

/** A chat message as the server composes it for both sides. */
export const IMChatData = record({
  id: opt(int), // the server's id: `RevokeMsgReq` and answers to a topic or challenge contain it
  message_type: int, // a `MessageKind`
  timestamp: opt(num),
  msg_id: opt(str), // the message service's id
  msg_key: opt(str),
  content: str,
  create_time: str,
  get_expire_time: opt(str), // until then, the receiver earns `score` by answering
  reason: opt(str), // why nothing was charged
  get_status: opt(int),
  recv_show_flg: opt(int),
  recv_user_id: int,
  room_flg: str, // names the chat, see `roomFlg`
  score: num, // points for the receiver
  send_show_flg: opt(int),
  send_status: opt(int),
  send_user_id: int,
  stranger_flg: opt(int),
  chat_card_flg: int, // 1 paid with a chat card
  accost_card_flg: int, // 1 paid with a greeting card
  coin: opt(int), // coins charged to the sender
  isSelf: opt(bool), // set by the app: the signed-in user is the sender
  isPeerRead: opt(bool), // set by the app: the receiver has read the message
  attr: dict(any), // depends on `message_type`: a file, the options of a topic, the name of a gift …
  status: opt(int), // `SENT`, `LOCAL` or `REVOKED`
})
export type IMChatData = Infer<typeof IMChatData>

export const IMSystemNotifyData = record({
  user_id: int,
  message_type: int, // 6 welcome, 1 any other notice
  content: str,
  create_time: str,
  title: str,
  extra_data: opt(dict(any)), // a link: "jump_type", "jump_route", "jump_params", and "jump_desc", its text
  change_set: opt(UserChangeSignal), // what has changed of the receiver's account
})
export type IMSystemNotifyData = Infer<typeof IMSystemNotifyData>

/** What a list of chats shows of a person. */
export const IMChatDialogInfo = record({
  id: int, // the person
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
  new_flg: int, // 1 new user
  stranger_flg: int, // 1: the person has never written to the user
  remark: str, // the user's own name for the person
  online_message_notice: int, // 1: the user is told when the person comes online; 2 off
  stealth: opt(int), // 1: the user appears offline to the person; 2 off
  active_user_id: int,
  status: int, // 1 normal, 2 account deleted: the app then deletes the conversation
  reply_award_expire_time: opt(int), // until then, an answer earns a reward; seconds since the epoch
})
export type IMChatDialogInfo = Infer<typeof IMChatDialogInfo>

export const IMChatDialogInfoReq = record({ to_user_ids: str /* joined by "," */ })
export type IMChatDialogInfoReq = Infer<typeof IMChatDialogInfoReq>

/** What the app keeps of each `OnlineNoticeSignal`: the people who have come online, and when. */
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
  customer_service: int, // 1: the app has to send `message` itself, since one side is an official account
  account: opt(UserAccountInfo),
})
export type SendMediaMsgRsp = Infer<typeof SendMediaMsgRsp>

export const RevokeMsgReq = record({ to_user_id: int, id: int /* the message */ })
export type RevokeMsgReq = Infer<typeof RevokeMsgReq>

export const IMTestReq = TypeReq
export type IMTestReq = TypeReq
