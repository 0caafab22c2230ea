import {
  type Codec,
  type Infer,
  ReadError,
  any,
  bool,
  dict,
  int,
  list,
  num,
  opt,
  record,
  str,
} from '../codec'
import { TryChatItem } from './match'

const DATE_TIME = /^\d{4}-\d\d-\d\d[ T]\d\d:\d\d:\d\d(\.\d+)?(Z|[+-]\d\d:\d\d)?$/

/** A date and time, sent as text. If the text has no time zone, it means local time. */
const dateTime: Codec<Date> = {
  read(value) {
    const date = new Date(typeof value === 'string' && DATE_TIME.test(value) ? value.replace(' ', 'T') : NaN)
    if (Number.isNaN(date.getTime())) throw new ReadError('a date and time')
    return date
  },
  write: (date) => date.toISOString(),
}

// Calls

export const CallAnswerInfo = record({
  id: int, // the call
  from_user_id: int,
  to_user_id: int,
  free: int, // `FREE_TIME` or more: the call begins with free time
  coin: int, // coins a minute
  sell_over_time: str, // end of the free time; empty if there is none
  first_call: int,
})
export type CallAnswerInfo = Infer<typeof CallAnswerInfo>

/** The end of a call that was not answered. `user_id` has ended it. */
export const CallStopInfo = record({ id: int /* the call */, user_id: int, reject_user_id: int })
export type CallStopInfo = Infer<typeof CallStopInfo>

export const CallEndInfo = record({
  id: int /* the call */,
  hold_time: int, // length of the call, in seconds
  score: num, // points earned in the call
  coin: int, // coins paid for the call
  free: int, // 1: a coupon has paid for the first minute
})
export type CallEndInfo = Infer<typeof CallEndInfo>

export const CallTimeResetInfo = record({
  answer_time: str,
  free_flg: int, // `FREE_TIME` or more: the call begins with free time
  sell_over_time: opt(str), // end of the free time
})
export type CallTimeResetInfo = Infer<typeof CallTimeResetInfo>

export const CallRemind = record({ tips: str })
export type CallRemind = Infer<typeof CallRemind>

/** In a video call, no face was found in the picture of one side. The other side may end the call. */
export const CallFaceDetectionClose = record({
  male_user: str, // text for the user who may end the call
  male_user_b: str, // highlighted text after `male_user`
  delay_close: int, // seconds in which the call can be ended
  active_user_id: int, // the user who may end the call
  female_user: str, // text for the user without a face
  ex: str, // `token` of the `FaceDetectionHangupReq`
})
export type CallFaceDetectionClose = Infer<typeof CallFaceDetectionClose>

// Matching

/** Tells a woman that a man is looking for a match. */
export const GrabMatchInfo = record({
  to_user_id: int, // the man
  type: int, // 1 video, 2 voice
  in_wait: int, // 1: the woman is waiting for a match, so her app accepts him by itself; 2: her app asks her
  coin: int, // coins a minute
  overTime: opt(dateTime),
})
export type GrabMatchInfo = Infer<typeof GrabMatchInfo>

/** A man calls several women, among them the receiver. The first to answer gets the call. */
export const VideoFlipMatchSignal = record({
  to_user_id: int, // the man
  nickname: str,
  avatar: str,
  show_number: str,
  overTime: opt(dateTime),
})
export type VideoFlipMatchSignal = Infer<typeof VideoFlipMatchSignal>

export const VideoFlipPushItem = record({
  id: int,
  nickname: str,
  show_number: str,
  avatar: str,
  birthday: str,
  sex: int,
  real_person_h: opt(int), // the same as `real_person_auth` in other records: 2 passed
  real_name_auth: opt(int),
  city: opt(str),
  create_time: str,
  attr: str,
  attr_to: str,
  resource: str, // video; may be empty
  cover_resource: str,
  size: num,
  score: int,
})
export type VideoFlipPushItem = Infer<typeof VideoFlipPushItem>

/** Offers a man several women whom he can call at the same time. `coin` is the price of a minute, 0 with a coupon. */
export const VideoFlipPushSignal = record({ coin: int, list: list(VideoFlipPushItem) })
export type VideoFlipPushSignal = Infer<typeof VideoFlipPushSignal>

/** Two users can chat for free for a while, or that time has ended. */
export const TryChatSignal = record({
  item: opt(TryChatItem), // the other user, for the list of free chats
  activity_id: int, // the user who has started the free chat
  type: int, // 1 begun, 2 ended
  to_user_id: int, // the other user
})
export type TryChatSignal = Infer<typeof TryChatSignal>

// Rewards and notices

export const AwardSignal = record({ title: str, award: list(dict(any)) /* "num", "name" */ })
export type AwardSignal = Infer<typeof AwardSignal>

/** A finished task. `type` is an `AwardKind`, `num` the amount, and `task_type` 1 for daily tasks, 2 for others. */
export const TaskFinishSignal = record({ type: int, num: int, task_id: int, task_type: int, task_name: str })
export type TaskFinishSignal = Infer<typeof TaskFinishSignal>

/** A man can earn a reward by answering a woman's first greeting in time, or has earned it. */
export const MaleReplyActiveSignal = record({
  female_user_id: int,
  expire_time: opt(int), // until then he can earn the reward; seconds since the epoch
  type: int, // 1 reward promised, 2 reward earned
  title: opt(str),
  award: opt(list(dict(any))), // "num", "name"
})
export type MaleReplyActiveSignal = Infer<typeof MaleReplyActiveSignal>

/** Offers a man a video call with a woman who is waiting for calls. */
export const VideoPopupSignal = record({
  id: int,
  avatar: str,
  nickname: str,
  birthday: str,
  real_person_auth: int,
  real_name_auth: int,
  sex: int,
  free: int, // 1: a coupon pays for the first minute
  coin: int, // coins a minute
  city: opt(str),
  resource: str, // video
  cover_resource: str,
  size: num, // width / height
  select: opt(int),
})
export type VideoPopupSignal = Infer<typeof VideoPopupSignal>

export const NoticeJumpData = record({
  title: str,
  content: str,
  jump_router: str, // where the button leads
  jump_desc: str, // text of the button
  jump_type: int, // 1 `jump_router` names a page of the app, 2 it is a web address
})
export type NoticeJumpData = Infer<typeof NoticeJumpData>

export const IntimacyChangeSignal = record({
  user_id: int,
  to_user_id: int,
  intimacy: num,
  level: int,
  level_up: bool,
  label: str,
})
export type IntimacyChangeSignal = Infer<typeof IntimacyChangeSignal>

export const OnlineNoticeSignal = record({
  nickname: dict(str), // by user id
  relation: dict(list(int)), // ids of the people who have come online, by the receiver's id
})
export type OnlineNoticeSignal = Infer<typeof OnlineNoticeSignal>

/**
 * The receiver of this signal has come online, and the receiver's app tells the users in `data`. Users who are offline
 * get the text `offline_content`. "%s" in a text stands for the receiver's nickname.
 */
export const UserOnlineNoticeData = record({ data: list(int), offline_content: str, online_content: str })
export type UserOnlineNoticeData = Infer<typeof UserOnlineNoticeData>

export const MsgSendFailSignal = record({
  chat_id: int, // the message's `id`
  reason: str,
  code: int, // a `RefusalCode` or another code of the server
})
export type MsgSendFailSignal = Infer<typeof MsgSendFailSignal>

export const OnTvSignal = record({
  avatar: str,
  nickname: str,
  to_avatar: str,
  to_nickname: str,
  extra: dict(any),
  type: int,
  show_time: int,
  expire_time: int,
  user_id: int,
  to_user_id: int,
})
export type OnTvSignal = Infer<typeof OnTvSignal>

/** A person whom the app suggests for the day. */
export const DailyWiringItemData = record({
  id: int,
  sex: int,
  nickname: str,
  show_number: str,
  avatar: str,
  birthday: str,
  select: int,
})
export type DailyWiringItemData = Infer<typeof DailyWiringItemData>

const wiringUsers = dict(DailyWiringItemData)

/** The people suggested for the day. The server sends an object with the keys "0", "1" …: `list` is this object. */
export const DailyWiringData: Codec<{ list: Infer<typeof wiringUsers> }> = {
  read: (value) => ({ list: wiringUsers.read(value) }),
  write: (value) => wiringUsers.write(value.list),
}
export type DailyWiringData = Infer<typeof DailyWiringData>

/** News from the wall of videos: `nickname` has a call with `to_nickname`. */
export const AppoRankRspItem = record({ nickname: str, to_nickname: str })
export type AppoRankRspItem = Infer<typeof AppoRankRspItem>
