import { any, dict, int, list, num, opt, record, str, type Infer } from '../codec'
import { TypeReq } from './common'

/** Fetched before the login. */
export const OpenAppConfigRsp = record({
  h5_url: str, // root of the in-app web pages
  user_group: str, // IM group joined after the login
  tim_app_id: str,
  online: int, // users online
  ali_app_id: str,
  show_follow_tips: str, // shown instead of a follow while the intimacy is too low
  logo: str,
  wx_app_id: str,
  wx_customer_service_corp_id: str,
  wx_customer_service_link: str,
  cos_bucket_name: str, // object storage
  cos_region: str,
  cos_url: str,
  location_key: str,
  cos_auth: str, // signs addresses of stored files
  location_purpose_key: str,
  default_avatar_male: str,
  default_avatar_female: str,
  default_nickname: str,
  module_invite: str, // subtitles of the cards of the own tab, until SystemConfigRsp is there
  module_profit: str,
  module_recharge: str,
  module_fuli: str,
  warning_tip: str,
  active_user_warning_tip: str,
  is_examine: int,
  exchange_withdraw_service: int,
  exchange_withdraw_service_f: num, // withdrawal service rate
  approve_account: dict(any), // official customer service: id, nickname, avatar, sex, group_flg
  remove_strange_flg_day: int,
  remove_not_strange_flg_day: int,
  share_url: str,
  replace_text: list(str), // the words for 0 WeChat, 1 Alipay, 2 price, 4 membership
  open_invite: int, // 1 open
  toast_time: int, // seconds
  popup_time: int, // seconds of the message banner in a chat
  message_roll_back_interval: int, // seconds
  message_roll_back_num: int, // revokes allowed in that time
  open_gift_remind: int, // coins above which a gift is confirmed first
  max_picture_num: int,
  open_gift_remind_interval: int,
  open_near: opt(int), // not 0: with nearby lists
  zego_video_quality: opt(int),
  black_device: opt(int),
  use_kf_type: opt(int), // customer-service channel
})
export type OpenAppConfigRsp = Infer<typeof OpenAppConfigRsp>

/** Fetched for a signed-in user. */
export const SystemConfigRsp = record({
  notify_account: str, // IM user id of system notices
  dynamic_account: opt(str), // IM user id of feed notices
  zego_app_id: str,
  zego_app_sign: str,
  h5_url: opt(str), // unused: that of OpenAppConfigRsp holds
  default_avatar: str,
  become_guard_limit: int,
  customer_service: dict(str), // contact details
  media_message_limit_intimacy_exp: num, // intimacy needed to send pictures
  voice_message_limit_intimacy_exp: num,
  set_online_intimacy_unlock: opt(num),
  set_stealth_intimacy_unlock: opt(num),
  private_video_intimacy_unlock: num,
  show_follow_intimacy: num, // below it a follow shows show_follow_tips
  module_invite: str, // subtitles of the cards of the own tab
  module_profit: str,
  module_vp: str,
  share_url: opt(str),
  module_recharge: str,
  short_play_resource_url: str, // prefix of drama videos
  module_fuli: str, // shown when no task is left
  chat_setting: dict(any), // texts about prices and income
  is_examine: int,
  open_invite: int, // 1 open
  short_play_open_status: int, // 1 open
  super_invite_level: int, // agency level of the user
  super_invite_show_info: int,
  appo_forbid_num: int,
  grab_chat_voi_minute_coin: int,
  grab_chat_vid_minute_coin: int,
  open_female_grow_up: int, // 1 open
  zego_video_quality: opt(int),
  can_rollback_msg: opt(int), // 1 messages can be revoked
  short_fast_video_popup: opt(int), // 1 men are offered the quick match
  kefu_user_id: opt(list(int)), // IM user ids of customer service
})
export type SystemConfigRsp = Infer<typeof SystemConfigRsp>

export const VersionReq = record({ channel_id: int, platform: int }) // both 1
export type VersionReq = Infer<typeof VersionReq>

export const VersionRsp = record({
  name: opt(str),
  version: int, // newest build number; 0 none
  version_code: opt(str), // the version name shown
  desc: opt(str),
  download_url: opt(str),
  release_time: opt(str),
  logo: str,
  size: opt(str),
  is_force: opt(int), // 1 forced
  md5: str,
})
export type VersionRsp = Infer<typeof VersionRsp>

/** What to load again: 1 gifts, 2 SystemConfigRsp, 3 tasks. */
export const SystemUpdateData = record({ type: int })
export type SystemUpdateData = Infer<typeof SystemUpdateData>

/** Steps of the profile, 0 to be completed: "1" fields, "2" voice and album, "3" posts, "4" video. */
export const InformationRemindRsp = record({ data: dict(int) })
export type InformationRemindRsp = Infer<typeof InformationRemindRsp>

/** 4 appointment wall, 5 video and 6 voice matching, 7 activity list, 8 activity popup. */
export const BannerReq = TypeReq
export type BannerReq = TypeReq

export const BannerItem = record({
  pic: str,
  jump_uri: opt(str),
  jump_type: int, // jump_uri is 1 a route, 2 a web address
})
export type BannerItem = Infer<typeof BannerItem>

export const BannerRsp = record({
  list: list(BannerItem),
  extra: any, // matching pages: the number of people chatting
})
export type BannerRsp = Infer<typeof BannerRsp>

export const AgreementCenterItem = record({ id: int, title: str })
export type AgreementCenterItem = Infer<typeof AgreementCenterItem>

export const AgreementCenterRsp = record({ list: list(AgreementCenterItem) })
export type AgreementCenterRsp = Infer<typeof AgreementCenterRsp>

export const ChargeSettingItem = record({
  key: int, // the price in coins
  charm_limit: int, // charm value needed
  level: int, // charm level shown for a locked price
})
export type ChargeSettingItem = Infer<typeof ChargeSettingItem>

/** The prices that a user may choose: calls by the minute, chat by the message. */
export const ChargeSettingRsp = record({
  voice: list(ChargeSettingItem),
  video: list(ChargeSettingItem),
  appo: list(ChargeSettingItem), // speed-match video
  chat: list(ChargeSettingItem),
})
export type ChargeSettingRsp = Infer<typeof ChargeSettingRsp>
