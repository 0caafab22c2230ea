/*
 * Declares the calls that start, answer, keep up and end a call, plus face detection and the call
 * history. The three ways to start one answer with `CallInfo`; later steps answer with records
 * from the signals module, so editing those records affects this one too.
 */
import { endpoint, nothing, raw } from '../endpoint'
import {
  CallAnswerReq,
  CallCancelReq,
  CallHangupReq,
  CallHeartReq,
  CallInfo,
  CallInviteReq,
  CallRecordListRsp,
  CallRejectReq,
  CallVideoReq,
  CallVoiceReq,
  DetectionReq,
  FaceDetectionHangupReq,
  FaceDetectionReq,
  ZegoToken,
} from '../records/call'
import { PageReq } from '../records/common'
import { CallAnswerInfo, CallEndInfo, CallStopInfo } from '../records/signals'

export const callVideo = endpoint('/call/video_call', CallVideoReq, CallInfo, { once: true })
export const callVoice = endpoint('/call/voice_call', CallVoiceReq, CallInfo, { once: true })
export const callInvite = endpoint('/call/invite_call', CallInviteReq, CallInfo, { once: true })
export const callAnswer = endpoint('/call/answer', CallAnswerReq, CallAnswerInfo, { once: true })
export const callReject = endpoint('/call/reject', CallRejectReq, CallStopInfo, { once: true })
/**
 * Shares `CallStopInfo` with `callReject`; a hangup answers with `CallEndInfo`, so the two
 * outcomes need separate handling.
 */
export const callCancel = endpoint('/call/cancel', CallCancelReq, CallStopInfo, { once: true })
export const callHangup = endpoint('/call/hangup', CallHangupReq, CallEndInfo, { once: true })
/**
 * `once` does not limit a call to a single use: `startWaitHeart` below carries it too and is sent
 * repeatedly.
 */
export const callHeart = endpoint('/call/heart', CallHeartReq, raw, { once: true })
export const startDetection = endpoint('/call/start_detection', DetectionReq, raw, { once: true })
export const faceDetection = endpoint('/call/face_detection', FaceDetectionReq, raw, { once: true })
export const faceDetectionHangup = endpoint('/call/face_detection_hangup', FaceDetectionHangupReq, raw, {
  once: true,
})
export const getZegoToken = endpoint('/call/get_zego_token', nothing, ZegoToken)
export const callRecord = endpoint('/call/record', PageReq, CallRecordListRsp)
// Sent again and again while a woman waits for calls from the wall of videos.
export const startWaitHeart = endpoint('/call/start_wait_heart', nothing, raw, { once: true })
export const closeWaitHeart = endpoint('/call/close_wait_heart', nothing, raw, { once: true })
