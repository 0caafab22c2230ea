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

/** Without a zone the text is local time. */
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
  free: int,
  coin: int, // a minute
  sell_over_time: str, // end of the discounted time
  first_call: int,
})
export type CallAnswerInfo = Infer<typeof CallAnswerInfo>

export const CallStopInfo = record({ id: int /* the call */, user_id: int, reject_user_id: int })
export type CallStopInfo = Infer<typeof CallStopInfo>

export const CallEndInfo = record({
  id: int /* the call */,
  hold_time: int,
  score: num,
  coin: int,
  free: int,
})
export type CallEndInfo = Infer<typeof CallEndInfo>

export const CallTimeResetInfo = record({
  answer_time: str,
  free_flg: int, // 2 or more: the call has a discounted time
  sell_over_time: opt(str), // its end
})
export type CallTimeResetInfo = Infer<typeof CallTimeResetInfo>

export const CallRemind = record({ tips: str })
export type CallRemind = Infer<typeof CallRemind>

export const CallFaceDetectionClose = record({
  male_user: str, // text for the active user
  male_user_b: str, // its highlighted end
  delay_close: int, // seconds
  active_user_id: int,
  female_user: str, // text for the other side
  ex: str, // token of the `FaceDetectionHangupReq`
})
export type CallFaceDetectionClose = Infer<typeof CallFaceDetectionClose>

// Matching

export const GrabMatchInfo = record({
  to_user_id: int,
  type: int, // 1 video, 2 voice
  in_wait: int, // 1 answer at once, else offer it
  coin: int, // a minute
  overTime: opt(dateTime), // replaced with the time of arrival
})
export type GrabMatchInfo = Infer<typeof GrabMatchInfo>

export const VideoFlipMatchSignal = record({
  to_user_id: int,
  nickname: str,
  avatar: str,
  show_number: str,
  overTime: opt(dateTime), // replaced with the time of arrival
})
export type VideoFlipMatchSignal = Infer<typeof VideoFlipMatchSignal>

export const VideoFlipPushItem = record({
  id: int,
  nickname: str,
  show_number: str,
  avatar: str,
  birthday: str,
  sex: int,
  real_person_h: opt(int), // real_person_auth elsewhere
  real_name_auth: opt(int),
  city: opt(str),
  create_time: str,
  attr: str,
  attr_to: str,
  resource: str, // video
  cover_resource: str,
  size: num,
  score: int,
})
export type VideoFlipPushItem = Infer<typeof VideoFlipPushItem>

export const VideoFlipPushSignal = record({ coin: int /* a minute, 0 free */, list: list(VideoFlipPushItem) })
export type VideoFlipPushSignal = Infer<typeof VideoFlipPushSignal>

export const TryChatSignal = record({
  item: opt(TryChatItem),
  activity_id: int, // the user who started it
  type: int, // 2 remove, else add
  to_user_id: int,
})
export type TryChatSignal = Infer<typeof TryChatSignal>

// Rewards and notices

export const AwardSignal = record({ title: str, award: list(dict(any)) /* num, name */ })
export type AwardSignal = Infer<typeof AwardSignal>

export const TaskFinishSignal = record({ type: int, num: int, task_id: int, task_type: int, task_name: str })
export type TaskFinishSignal = Infer<typeof TaskFinishSignal>

export const MaleReplyActiveSignal = record({
  female_user_id: int,
  expire_time: opt(int), // seconds since the epoch
  type: int, // 2 with an award: show it
  title: opt(str),
  award: opt(list(dict(any))),
})
export type MaleReplyActiveSignal = Infer<typeof MaleReplyActiveSignal>

export const VideoPopupSignal = record({
  id: int,
  avatar: str,
  nickname: str,
  birthday: str,
  real_person_auth: int,
  real_name_auth: int,
  sex: int,
  free: int, // 1 free
  coin: int, // a minute
  city: opt(str),
  resource: str, // video
  cover_resource: str,
  size: num,
  select: opt(int),
})
export type VideoPopupSignal = Infer<typeof VideoPopupSignal>

export const NoticeJumpData = record({
  title: str,
  content: str,
  jump_router: str,
  jump_desc: str,
  jump_type: int, // 1 route, 2 web address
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
  relation: dict(list(int)), // who came online, by receiver's id
})
export type OnlineNoticeSignal = Infer<typeof OnlineNoticeSignal>

/** The receiver came online; he tells these users. "%s" in a text stands for his nickname. */
export const UserOnlineNoticeData = record({ data: list(int), offline_content: str, online_content: str })
export type UserOnlineNoticeData = Infer<typeof UserOnlineNoticeData>

export const MsgSendFailSignal = record({
  chat_id: int, // the message's `id`
  reason: str,
  code: int, // server error code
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

/** The payload itself is the object of users, by position from "0"; the app holds it as `list`. */
export const DailyWiringData: Codec<{ list: Infer<typeof wiringUsers> }> = {
  read: (value) => ({ list: wiringUsers.read(value) }),
  write: (value) => wiringUsers.write(value.list),
}
export type DailyWiringData = Infer<typeof DailyWiringData>

export const AppoRankRspItem = record({ nickname: str, to_nickname: str })
export type AppoRankRspItem = Infer<typeof AppoRankRspItem>
