import { type Infer, any, dict, int, list, num, opt, record, str } from '../codec'
import { IMChatData } from './im'
import { UserAccountInfo } from './user'

/** A phrase that can be sent with a tap. */
export const CommonWordItem = record({
  id: int,
  content: str,
  type: int, // 1 added by the user, 2 the same for everybody
  category: int, // as `type`
  extra_content: opt(str),
})
export type CommonWordItem = Infer<typeof CommonWordItem>

export const CommonWordRsp = record({ list: list(CommonWordItem) })
export type CommonWordRsp = Infer<typeof CommonWordRsp>

export const CommonWordAddReq = record({ content: str, type: int /* always 1 */ })
export type CommonWordAddReq = Infer<typeof CommonWordAddReq>

/** A suggested text for two people who hardly know each other. */
export const QuickTextItem = record({ id: int, content: str })
export type QuickTextItem = Infer<typeof QuickTextItem>

export const QuickTextRsp = record({ list: list(QuickTextItem) })
export type QuickTextRsp = Infer<typeof QuickTextRsp>

/** A sticker. */
export const EmojiPackItemData = record({ id: int, icon: str })
export type EmojiPackItemData = Infer<typeof EmojiPackItemData>

export const EmojiPackData = record({
  type: int /* the pack's key */,
  title: str /* address of the picture on its tab */,
  list: list(EmojiPackItemData),
})
export type EmojiPackData = Infer<typeof EmojiPackData>

export const EmojiPackRsp = record({ list: list(EmojiPackData) })
export type EmojiPackRsp = Infer<typeof EmojiPackRsp>

export const EmojiItemData = record({ name: str, unicode: int /* code point */ })
export type EmojiItemData = Infer<typeof EmojiItemData>

export const AccostDataRsp = record({
  account: opt(UserAccountInfo),
  message: opt(IMChatData), // the greeting
  // 0: the app has to send `message`. 1 or 3: the person was greeted before, so `message` is null. With 1, the app also
  // opens the chat.
  is_exist: int,
})
export type AccostDataRsp = Infer<typeof AccostDataRsp>

export const SetRemarkReq = record({ to_user_id: int, remark: str })
export type SetRemarkReq = Infer<typeof SetRemarkReq>

/**
 * `setOnlineNotice`: whether the user is told when this person comes online. `setOpenHide`: whether the user appears
 * offline to this person.
 */
export const SetOnlineNoticeReq = record({ to_user_id: int, type: int /* 1 on, 2 off */ })
export type SetOnlineNoticeReq = Infer<typeof SetOnlineNoticeReq>

export const UserIntimacyRsp = record({ intimacy: num, online: int, is_try_chat: int /* 1: free chat */ })
export type UserIntimacyRsp = Infer<typeof UserIntimacyRsp>

export const IntimacyConfigItem = record({
  level: int,
  exp: int, // intimacy needed
  label: str,
  unlock: list(dict(any)), // "value": what the pair can do from this level on
  pay_setting: dict(any), // prices in coins: "chatp" a message, "voip" and "vidp" a minute of a call
})
export type IntimacyConfigItem = Infer<typeof IntimacyConfigItem>

/** How fast the intimacy grows: once it has reached `coin`, each coin that is spent adds `intimacy`. */
export const IntimacyRuleItem = record({ coin: int, intimacy: num })
export type IntimacyRuleItem = Infer<typeof IntimacyRuleItem>

export const IntimacyConfigRsp = record({ list: list(IntimacyConfigItem), rule_list: list(IntimacyRuleItem) })
export type IntimacyConfigRsp = Infer<typeof IntimacyConfigRsp>
