import { type Infer, any, dict, int, list, num, opt, record, str } from '../codec'
import { IMChatData } from './im'
import { UserAccountInfo } from './user'

export const CommonWordItem = record({
  id: int,
  content: str,
  type: int, // 1 added by the user
  category: int, // 1 added by the user
  extra_content: opt(str),
})
export type CommonWordItem = Infer<typeof CommonWordItem>

export const CommonWordRsp = record({ list: list(CommonWordItem) })
export type CommonWordRsp = Infer<typeof CommonWordRsp>

export const CommonWordAddReq = record({ content: str, type: int /* always 1 */ })
export type CommonWordAddReq = Infer<typeof CommonWordAddReq>

export const QuickTextItem = record({ id: int, content: str })
export type QuickTextItem = Infer<typeof QuickTextItem>

export const QuickTextRsp = record({ list: list(QuickTextItem) })
export type QuickTextRsp = Infer<typeof QuickTextRsp>

export const EmojiPackItemData = record({ id: int, icon: str })
export type EmojiPackItemData = Infer<typeof EmojiPackItemData>

export const EmojiPackData = record({
  type: int /* the pack's key */,
  title: str,
  list: list(EmojiPackItemData),
})
export type EmojiPackData = Infer<typeof EmojiPackData>

export const EmojiPackRsp = record({ list: list(EmojiPackData) })
export type EmojiPackRsp = Infer<typeof EmojiPackRsp>

/** An entry of the app's own emoji list. */
export const EmojiItemData = record({ name: str, unicode: int /* code point */ })
export type EmojiItemData = Infer<typeof EmojiItemData>

export const AccostDataRsp = record({
  account: opt(UserAccountInfo),
  message: opt(IMChatData),
  is_exist: int, // 1 greeted before: open the chat; 3 greeted before: only mark it; else send the message
})
export type AccostDataRsp = Infer<typeof AccostDataRsp>

export const SetRemarkReq = record({ to_user_id: int, remark: str })
export type SetRemarkReq = Infer<typeof SetRemarkReq>

export const SetOnlineNoticeReq = record({ to_user_id: int, type: int /* 1 on, 2 off */ })
export type SetOnlineNoticeReq = Infer<typeof SetOnlineNoticeReq>

export const UserIntimacyRsp = record({ intimacy: num, online: int, is_try_chat: int /* 0 no */ })
export type UserIntimacyRsp = Infer<typeof UserIntimacyRsp>

export const IntimacyConfigItem = record({
  level: int,
  exp: int, // intimacy needed
  label: str,
  unlock: list(dict(any)),
  pay_setting: dict(any), // coins: chatp a message, voip and vidp a minute
})
export type IntimacyConfigItem = Infer<typeof IntimacyConfigItem>

export const IntimacyRuleItem = record({ coin: int /* intimacy from which it holds */, intimacy: num })
export type IntimacyRuleItem = Infer<typeof IntimacyRuleItem>

export const IntimacyConfigRsp = record({ list: list(IntimacyConfigItem), rule_list: list(IntimacyRuleItem) })
export type IntimacyConfigRsp = Infer<typeof IntimacyConfigRsp>
