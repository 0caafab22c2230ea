/*
 * Declares the chat calls: first contact, intimacy, stock phrases, emoji, media messages and
 * per-user settings. The calls that add or send something carry `once`; the deletion, the message
 * rollback and the settings do not. Message records come from the im module, and the lists of
 * people reuse a record from discovery.
 */
import { bareList } from '../bareList'
import { endpoint, nothing, raw } from '../endpoint'
import {
  AccostDataRsp,
  CommonWordAddReq,
  CommonWordRsp,
  EmojiPackRsp,
  IntimacyConfigRsp,
  SetOnlineNoticeReq,
  SetRemarkReq,
  UserIntimacyRsp,
} from '../records/chat'
import { IdReq, IdRsp, PageReq } from '../records/common'
import { UserSimpleListRsp } from '../records/discovery'
import {
  IMChatDialogInfo,
  IMChatDialogInfoReq,
  RevokeMsgReq,
  SendMediaMsgReq,
  SendMediaMsgRsp,
} from '../records/im'
import { TryChatRsp } from '../records/match'

export const accost = endpoint('/chat/accost', IdReq, AccostDataRsp, { once: true })
/**
 * The answer is a bare list with no object around it, so callers get the items directly and not
 * under a `list` field.
 */
export const getChatDialogInfo = endpoint(
  '/chat/chat_dialog_info',
  IMChatDialogInfoReq,
  bareList(IMChatDialogInfo),
)
export const userIntimacy = endpoint('/chat/user_intimacy', IdReq, UserIntimacyRsp)
export const chatIntimacyConfig = endpoint('/chat/intimacy_config', nothing, IntimacyConfigRsp)
export const tryChat = endpoint('/chat/try_chat', nothing, TryChatRsp)
export const getCommonWord = endpoint('/chat/common_word', nothing, CommonWordRsp)
export const addCommonWord = endpoint('/chat/add_common_word', CommonWordAddReq, IdRsp, { once: true })
export const delCommonWord = endpoint('/chat/del_common_word', IdReq, raw)
export const chatEmoji = endpoint('/chat/emoji', nothing, EmojiPackRsp)
export const sendMediaMsg = endpoint('/chat/send_media_message', SendMediaMsgReq, SendMediaMsgRsp, {
  once: true,
})
export const revokeMsg = endpoint('/chat/msg_roll_back', RevokeMsgReq, nothing)
export const setRemark = endpoint('/chat/set_remark', SetRemarkReq, nothing)
export const setOnlineNotice = endpoint('/chat/set_online_notice', SetOnlineNoticeReq, nothing)
/**
 * Borrows the request record of `setOnlineNotice`; a field added there for one setting becomes
 * part of the other as well.
 */
export const setOpenHide = endpoint('/chat/set_stealth', SetOnlineNoticeReq, nothing)
/**
 * This list and the two guard lists below have the same request and response, so only the path
 * tells them apart.
 */
export const intimacyList = endpoint('/chat/intimacy_list', PageReq, UserSimpleListRsp)
export const guardMineList = endpoint('/chat/guard_mine_list', PageReq, UserSimpleListRsp)
export const iGuardList = endpoint('/chat/i_guard_list', PageReq, UserSimpleListRsp)
