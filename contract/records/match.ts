import { type Infer, int, list, num, opt, record, str } from '../codec'
import { TypeReq } from './common'

// Random matches ("grab chat"): `type` is 1 video, 2 voice

export const GrabMaleWaitReq = TypeReq
export type GrabMaleWaitReq = TypeReq

export const GrabFemaleWaitReq = TypeReq
export type GrabFemaleWaitReq = TypeReq

export const GrabStartMatchReq = TypeReq
export type GrabStartMatchReq = TypeReq

export const GrabHeartReq = TypeReq
export type GrabHeartReq = TypeReq

export const GrabCloseReq = TypeReq
export type GrabCloseReq = TypeReq

export const GrabCallAnswerReq = record({ type: int, to_user_id: int /* the man who looks for a match */ })
export type GrabCallAnswerReq = Infer<typeof GrabCallAnswerReq>

export const GrabCallHangupReq = record({ type: int, id: int /* the call */ })
export type GrabCallHangupReq = Infer<typeof GrabCallHangupReq>

export const GrabCallListReq = record({ type: int, page: int })
export type GrabCallListReq = Infer<typeof GrabCallListReq>

// Calls of a man to several women at the same time ("video flip")

export const VideoFlipCallReq = record({ to_user_ids: str /* joined by "," */ })
export type VideoFlipCallReq = Infer<typeof VideoFlipCallReq>

export const VideoFlipAnswerReq = record({ to_user_id: str /* the caller's id as text */ })
export type VideoFlipAnswerReq = Infer<typeof VideoFlipAnswerReq>

/** The other side of a "video flip" call, even if it was not answered: for men a woman, for women a man. */
export const VideoFlipMaleHistoryItem = record({
  id: int, // the other user
  nickname: str,
  avatar: str,
  avatar_frame: int,
  birthday: str,
  sex: int,
  real_person_auth: int,
  real_name_auth: int,
  group_flg: int,
  select: opt(int),
  create_time: str, // time of the call
  exp: int, // intimacy
  chat_up: int, // 1 already greeted, 0 or 2 not
})
export type VideoFlipMaleHistoryItem = Infer<typeof VideoFlipMaleHistoryItem>

export const VideoFlipMaleHistory = record({ list: list(VideoFlipMaleHistoryItem) })
export type VideoFlipMaleHistory = Infer<typeof VideoFlipMaleHistory>

export const VideoFlipFemaleHistoryReq = record({ page: int })
export type VideoFlipFemaleHistoryReq = Infer<typeof VideoFlipFemaleHistoryReq>

export const VideoFlipFemaleHistoryItem = VideoFlipMaleHistoryItem
export type VideoFlipFemaleHistoryItem = VideoFlipMaleHistoryItem

export const VideoFlipFemaleHistory = VideoFlipMaleHistory
export type VideoFlipFemaleHistory = VideoFlipMaleHistory

// The wall of videos ("appo")

export const AppoReq = record({ page: int })
export type AppoReq = Infer<typeof AppoReq>

/** A woman on the wall of videos. */
export const AppoRspItem = record({
  id: int,
  avatar: str,
  nickname: str,
  birthday: str,
  real_person_auth: int,
  real_name_auth: int,
  online: int, // 1 waits for calls
  city: str,
  intro: str,
  sex: int,
  cover_id: int,
  resource: str, // video
  cover_resource: str,
  user_vidp: int, // coins a minute
  chat_up: int, // 1 already greeted
  is_follow: int, // 1 followed by the user
  free: int, // 1: a coupon pays for the first minute
  size: num, // width / height
  select: opt(int),
})
export type AppoRspItem = Infer<typeof AppoRspItem>

export const AppoRsp = record({ list: list(AppoRspItem) })
export type AppoRsp = Infer<typeof AppoRsp>

// Chats that are free for a while ("try chat")

export const TryChatItem = record({ id: int, online: int, sex: int, avatar: str, nickname: str })
export type TryChatItem = Infer<typeof TryChatItem>

export const TryChatRsp = record({ list: list(TryChatItem) })
export type TryChatRsp = Infer<typeof TryChatRsp>
