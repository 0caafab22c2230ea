import { type Infer, any, bool, int, list, opt, record, str } from '../codec'

// In `CallInfo`, and in requests without a `type`, `call_type` is 1 for video and 2 for voice. In requests with both,
// `type` is 1 for video and 2 for voice, and `call_type` is 1 for an ordinary call and 2 for a matched one.

export const CallInfo = record({
  id: int,
  call_type: int,
  coin: int, // coins a minute
  free: bool, // whether a coupon pays for the first minute
  in_grab_chat: opt(int), // 1 matched
  remind: str, // notice that scrolls over the call
  from_user_id: int,
  to_user_id: int,
  from_user: any, // "id", "nickname", "avatar"
  to_user: any, // "id", "nickname", "avatar"
  sell_over_time: opt(str), // end of the free time; null if there is none, or while the call rings
  first_call: opt(int),
  category: opt(int), // a `CallCategory`
})
export type CallInfo = Infer<typeof CallInfo>

export const CallVideoReq = record({ to_user_id: int, category: int /* a `CallCategory` */ })
export type CallVideoReq = Infer<typeof CallVideoReq>

export const CallVoiceReq = record({ to_user_id: int })
export type CallVoiceReq = Infer<typeof CallVoiceReq>

/** Invites a user to a call for which that user pays. */
export const CallInviteReq = record({ to_user_id: int, call_type: int, category: int })
export type CallInviteReq = Infer<typeof CallInviteReq>

export const CallAnswerReq = record({ to_user_id: int /* the caller */, call_type: int, id: int })
export type CallAnswerReq = Infer<typeof CallAnswerReq>

export const CallCancelReq = record({ call_type: int, id: int })
export type CallCancelReq = Infer<typeof CallCancelReq>

export const CallRejectReq = CallCancelReq
export type CallRejectReq = CallCancelReq

export const CallHangupReq = CallCancelReq
export type CallHangupReq = CallCancelReq

export const CallHeartReq = record({ call_type: int, id: int, type: int })
export type CallHeartReq = Infer<typeof CallHeartReq>

/** Reports that the user is connected to the peer of the call. */
export const DetectionReq = record({ call_type: int, id: int, type: int })
export type DetectionReq = Infer<typeof DetectionReq>

/** Asks the server to look for a face in the user's video. */
export const FaceDetectionReq = record({ call_type: int, type: int, id: int, status: int /* always 1 */ })
export type FaceDetectionReq = Infer<typeof FaceDetectionReq>

/** Ends the call, since the peer's picture shows no face. */
export const FaceDetectionHangupReq = record({
  call_type: int,
  type: int,
  id: int,
  token: str, // `ex` of the `CallFaceDetectionClose`
})
export type FaceDetectionHangupReq = Infer<typeof FaceDetectionHangupReq>

/** `token` lets the user exchange WebRTC signals with the peer of the running call. */
export const ZegoToken = record({ token: str })
export type ZegoToken = Infer<typeof ZegoToken>

export const CallRecordItem = record({
  id: int, // the other user
  avatar: str,
  nickname: str,
  birthday: str,
  sex: int,
  real_person_auth: int,
  real_name_auth: int,
  avatar_frame: int,
  time: str, // MM-DD hh:mm, or date and time in UTC
  call_method: int, // 1 called by the user, 2 by the other user
  tip: str, // how the call went, or how long it took
  call_type: int, // only here: 1 voice, 2 video
  status: int, // 1 answered, 2 unanswered
  online: int,
  select: opt(int),
  vidp: int, // coins a minute
  voip: int, // coins a minute
  chatp: int, // coins a message
  member_flg: int,
  group_flg: opt(int),
})
export type CallRecordItem = Infer<typeof CallRecordItem>

export const CallRecordListRsp = record({ list: list(CallRecordItem) })
export type CallRecordListRsp = Infer<typeof CallRecordListRsp>
