/** The events of the usage report and the numbers that the server knows them by. */
export const ReportEnum = {
  VIDEO_MATCH: 1,
  VIDEO_MATCH_RECHARGE_SUCCESS: 2,
  RECOMMEND: 3,
  NEWUSER: 4,
  NEARBY: 5,
  PERSONAL_PAGE: 6,
  PERSONAL_PAGE_ACCOST: 7,
  ACCOST: 8,
  DYNAMIC: 9,
  CHAT_TEXT: 10,
  CHAT_VIDEO: 11,
  CHAT_VOICE: 12,
  CHAT_GIFT: 13,
  RECHARGE_POPUP: 14,
  RECHARGE_POPUP_SUCCESS: 15,
  MINE: 16,
  VOICE_MATCH: 17,
  VOICE_MATCH_RECHARGE_SUCCESS: 18,
  REG_PAGE: 19,
  INIT_REG: 20,
  HOME_PAGE: 21,
  VIDEO_RECHARGE: 22,
  VIDEO_RECHARGE_SUCCESS: 23,
  VOICE_RECHARGE: 24,
  VOICE_RECHARGE_SUCCESS: 25,
  VIDEO_MATCH_RECHARGE: 26,
  VOICE_MATCH_RECHARGE: 27,
  APPO: 28,
  APPO_CALL: 29,
  APPO_RECHARGE: 30,
  APPO_RECHARGE_SUCCESS: 31,
  VIDEO_POPUP_CALL: 32,
  VIDEO_POPUP_RECHARGE: 33,
  VIDEO_POPUP_RECHARGE_SUCCESS: 34,
  VIDEO_POPUP: 35,
  RECHARGE_PAGE: 36,
  RECHARGE_PAGE_SUCCESS: 37,
  CHAT: 38,
  PERSONAL_PAGE_CALL: 39,
  PERSONAL_PAGE_CHAT: 40,
  APPO_ACCOST: 41,
  APPO_CHAT: 42,
  TO_CHAT: 43,
  DAILY_WIRING_POPUP: 45,
  DAILY_WIRING_CLICK: 46,
  MATCH_POPUP: 60,
  MATCH_POPUP_VIDEO_CLICK: 61,
  MATCH_POPUP_VOICE_CLICK: 63,
} as const
export type ReportEnum = (typeof ReportEnum)[keyof typeof ReportEnum]

/** Where a greeting was sent from. */
export type AccostWayEnum =
  | 'RECOMMEND'
  | 'NEWUSER'
  | 'NEARBY'
  | 'PERSONAL_PAGE'
  | 'VIDEO_APPO'
  | 'FANS_LIST'
  | 'FOLLOW_LIST'
  | 'MUTUALFOLLOW_LIST'
  | 'SOCIAL_LIST_ITEM'

/** Where a chat was opened from. */
export type ToChatWayEnum = AccostWayEnum

/**
 * Where a recharge was started. GRAB_CALL is the call of a match, YH_CALL a call from the wall of videos, and
 * POPUP_CALL a call that the server has offered in a popup.
 */
export type RechargeWayEnum =
  | 'VIDEO_CALL'
  | 'VOICE_CALL'
  | 'VIDEO_GRAB_CALL'
  | 'VOICE_GRAB_CALL'
  | 'VIDEO_YH_CALL'
  | 'VOICE_YH_CALL'
  | 'VIDEO_POPUP_CALL'
  | 'VOICE_POPUP_CALL'
  | 'GIFT_POPUP'
  | 'COIN_NOTENOUGH_POPUP'
  | 'RECHARGE_PAGE'
  | 'VP'

/** What is bought: a coin pack, the user's first one at a special price, or the VIP membership. */
export type RechargeType = 'NORMAL_RECHARGE' | 'FIRST_RECHARGE' | 'VP_RECHARGE'

/** The payment channel: WeChat Pay or Alipay. */
export type RechargeWay = 'WX' | 'ALI'

/** Where a chat message is sent from. */
export type SendMsgWayEnum = 'CHATDIALOG' | 'IMPAGE' | 'INCALL' | 'ONLINE_NOTICE'

/** The kinds of chat messages. For each kind separately, the app limits how fast the user can send. */
export type MsgSendType = 'Text' | 'Image' | 'Voice' | 'Gift' | 'Subject'

/** The entries of a chat message's long-press menu. */
export type ChatMsgMenuEnum = 'COPY' | 'REVOKE'

/** The kind of an uploaded file. */
export type COSSaveType = 'PIC' | 'VOICE' | 'VIDEO'

/** What an upload is for; it decides where the file is stored. */
export type COSSaveScene =
  | 'USER_AVATAR'
  | 'USER_PIC'
  | 'USER_VOICE'
  | 'USER_VIDEO'
  | 'USER_IDENTIFY'
  | 'CHAT_PIC'
  | 'DYNAMIC'
  | 'FEEDBACK'
  | 'REPORT'

/** Which agreement is to be accepted: before the login, or before paying. */
export type AgreementEnum = 'LOGIN' | 'RECHARGE'
