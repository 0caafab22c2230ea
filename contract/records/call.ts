import { type Infer, any, bool, int, list, opt, record, str } from '../codec'

// Two codes go by the name of `call_type`. The call type, 1 video and 2 voice, is meant in `CallInfo` and in the
// bodies that start, answer and end a call. Heartbeat, detection and face check call that one `type`, and send as
// `call_type` the call kind: 1 ordinary, 2 matched.

export const CallInfo = record({
  id: int,
  call_type: int,
  coin: int, // a minute
  free: bool,
  in_grab_chat: opt(int),
  remind: str, // notice that scrolls over the call
  from_user_id: int,
  to_user_id: int,
  from_user: any, // avatar, nickname
  to_user: any,
  sell_over_time: opt(str), // end of a matched call's free time
  first_call: opt(int),
  category: opt(int), // a `CallCategory`
})
export type CallInfo = Infer<typeof CallInfo>

export const CallVideoReq = record({ to_user_id: int, category: int })
export type CallVideoReq = Infer<typeof CallVideoReq>

export const CallVoiceReq = record({ to_user_id: int })
export type CallVoiceReq = Infer<typeof CallVoiceReq>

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

export const DetectionReq = record({ call_type: int, id: int, type: int })
export type DetectionReq = Infer<typeof DetectionReq>

export const FaceDetectionReq = record({ call_type: int, type: int, id: int, status: int /* always 1 */ })
export type FaceDetectionReq = Infer<typeof FaceDetectionReq>

export const FaceDetectionHangupReq = record({
  call_type: int,
  type: int,
  id: int,
  token: str, // `ex` of the `CallFaceDetectionClose`
})
export type FaceDetectionHangupReq = Infer<typeof FaceDetectionHangupReq>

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
  time: str,
  call_method: int,
  tip: str,
  call_type: int, // here 2 is video, else voice
  status: int,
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
