/*
 * Ties the paths for the user's account to typed constants. Each constant gives `endpoint` a path,
 * the shape that goes out, the shape that comes back and, for some, options. `nothing` fills the
 * request slot when a call takes no input, and the response slot when no data is expected; `raw`
 * appears only as a response. The plain reads carry no options, but neither do a few changes, so
 * missing options do not prove that a call leaves the account untouched.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { CommonStatusRsp, IdRsp, UserIdReq } from '../records/common'
import { FemaleGrowUpRsp } from '../records/earnings'
import {
  ChangeBindPhoneReq,
  CheckBindPhoneRsp,
  CodeReq,
  InitUserReq,
  SetCityReq,
  SetCityRsp,
  TeenagersModeReq,
  TeenagersModeRsp,
  VerifyTimeCheckReq,
} from '../records/login'
import {
  FaceVerifyReq,
  RealNameIdentifyReq,
  RealNameIdentifyVReq,
  RealPersonIdentifyReq,
  UserIdentify,
  UserReadRuleReq,
} from '../records/media'
import { ToChatUserInfo, ToUserInfo, UserNicknameRsp, UserProfile } from '../records/otherUser'
import {
  EditUserProfileReq,
  EditUserSystemProfileReq,
  UserFollowRuleData,
  UserInfo,
  UserStatisticInfo,
} from '../records/user'

// The account of the signed-in user (profile, identity checks, teenager mode), and the profiles of others.
export const getUserInfo = endpoint('/user/info', nothing, UserInfo)
export const getUserProfile = endpoint('/user/information', nothing, UserProfile)
export const userStatisticInfo = endpoint('/user/statistic_info', nothing, UserStatisticInfo)
export const getUserIdentify = endpoint('/user/identify', nothing, UserIdentify)
export const userNickname = endpoint('/user/nickname', nothing, UserNicknameRsp)
export const initUser = endpoint('/user/init_edit', InitUserReq, raw, { once: true })
/**
 * Marked `inOrder` where other writes have `once`: two quick edits can touch the same field, and
 * the later one has to win.
 */
export const editUserProfile = endpoint('/user/edit', EditUserProfileReq, raw, { inOrder: true })
export const setUserProfile = endpoint('/user/app_set_profile', EditUserSystemProfileReq, raw, {
  inOrder: true,
})
/**
 * Shares its request record with `realPersonIdentify`, so a change to that record alters both
 * calls.
 */
export const setAvatar = endpoint('/user/avatar', RealPersonIdentifyReq, raw, { inOrder: true })
export const setCity = endpoint('/user/set_city', SetCityReq, SetCityRsp)
export const toUserInfo = endpoint('/user/to_info', UserIdReq, ToUserInfo)
export const toChatUserInfo = endpoint('/user/to_chat_info', UserIdReq, ToChatUserInfo)
export const femaleGrowUp = endpoint('/user/grow_up', nothing, FemaleGrowUpRsp)
export const bindInviteCode = endpoint('/user/bind_invite_code', CodeReq, IdRsp, { once: true })
export const checkBindPhoneCode = endpoint('/user/check_bind_phone_code', CodeReq, CheckBindPhoneRsp, {
  once: true,
})
export const changeBindPhone = endpoint('/user/check_unbound_phone_code', ChangeBindPhoneReq, raw, {
  once: true,
})
export const logoff = endpoint('/user/logoff', CodeReq, raw, { once: true })
export const getRealFollowRule = endpoint('/user/get_real_follow_rule', nothing, UserFollowRuleData)
/**
 * Returns no rule in spite of its name: it sends a `UserReadRuleReq` and gets nothing back. The
 * rule itself comes from `getRealFollowRule`.
 */
export const readFollowRule = endpoint('/user/real_follow_rule', UserReadRuleReq, nothing)
export const verifyTimeCheck = endpoint('/user/real_num_check', VerifyTimeCheckReq, nothing, {
  header: 'device',
  once: true,
})
export const realPersonIdentify = endpoint('/user/real_person_identify', RealPersonIdentifyReq, raw, {
  once: true,
})
export const realNameIdentify = endpoint('/user/real_name_identify', RealNameIdentifyReq, raw, { once: true })
export const realNameIdentify_v = endpoint('/user/real_name_identify_v', RealNameIdentifyVReq, raw, {
  once: true,
})
/**
 * Sits outside `/user`, and answers with a `CommonStatusRsp` where the other identity checks use
 * `raw` or `nothing`.
 */
export const faceVerify = endpoint('/detection/live_face', FaceVerifyReq, CommonStatusRsp, {
  header: 'device',
  once: true,
})
export const adolescentModeStatus = endpoint('/adolescent_mode/status', nothing, TeenagersModeRsp)
/**
 * Opening, closing and asking for the status share one response record, so the same code can
 * handle all three answers.
 */
export const adolescentModeOpen = endpoint('/adolescent_mode/open', TeenagersModeReq, TeenagersModeRsp)
export const adolescentModeClose = endpoint('/adolescent_mode/close', TeenagersModeReq, TeenagersModeRsp)
