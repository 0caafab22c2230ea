/*
 * Declares two separate flows that end in a call. In each, one side starts or waits, a heartbeat
 * runs meanwhile, and a close call ends the attempt. Starting either flow gives no `CallInfo`;
 * that record comes back from the answer calls. All calls but the lists carry `once`.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { CallInfo } from '../records/call'
import { UserSimpleListRsp } from '../records/discovery'
import {
  GrabCallAnswerReq,
  GrabCallHangupReq,
  GrabCallListReq,
  GrabCloseReq,
  GrabFemaleWaitReq,
  GrabHeartReq,
  GrabMaleWaitReq,
  GrabStartMatchReq,
  VideoFlipAnswerReq,
  VideoFlipCallReq,
  VideoFlipFemaleHistory,
  VideoFlipFemaleHistoryReq,
  VideoFlipMaleHistory,
} from '../records/match'
import { CallEndInfo } from '../records/signals'

// Random matches, and calls of a man to several women at the same time ("video flip").
export const grabMaleWait = endpoint('/grab_chat/male_wait', GrabMaleWaitReq, raw, { once: true })
export const grabFemaleWait = endpoint('/grab_chat/female_wait', GrabFemaleWaitReq, raw, { once: true })
export const grabMatch = endpoint('/grab_chat/match', GrabStartMatchReq, raw, { once: true })
export const grabHeart = endpoint('/grab_chat/heartbeat', GrabHeartReq, raw, { once: true })
export const grabClose = endpoint('/grab_chat/close', GrabCloseReq, raw, { once: true })
/**
 * Answers with the same `CallInfo` as the calls that start an ordinary call, so the code that
 * enters a call can be shared.
 */
export const grabAnswer = endpoint('/grab_chat/answer', GrabCallAnswerReq, CallInfo, { once: true })
export const grabHangup = endpoint('/grab_chat/hangup', GrabCallHangupReq, CallEndInfo, { once: true })
export const grabList = endpoint('/grab_chat/list', GrabCallListReq, UserSimpleListRsp)
export const videoFlipCall = endpoint('/video_flip/call', VideoFlipCallReq, raw, { once: true })
export const videoFlipHeartBeat = endpoint('/video_flip/heartbeat', nothing, raw, { once: true })
/**
 * Takes no input, so the request cannot name which attempt to close; `grabClose` has a request
 * record for its flow.
 */
export const closeVideoFlip = endpoint('/video_flip/close', nothing, raw, { once: true })
export const videoFlipAnswer = endpoint('/video_flip/answer', VideoFlipAnswerReq, CallInfo, { once: true })
export const videoFlipMaleHistory = endpoint('/video_flip/history', nothing, VideoFlipMaleHistory)
/**
 * Needs a request and has its own response, while the male history takes no input, so the two are
 * not interchangeable.
 */
export const videoFlipFemaleHistory = endpoint(
  '/video_flip/female_history',
  VideoFlipFemaleHistoryReq,
  VideoFlipFemaleHistory,
)
