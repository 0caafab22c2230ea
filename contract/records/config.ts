import { any, dict, int, list, num, opt, record, str, type Infer } from '../codec'
import { TypeReq } from './common'

/** The configuration that needs no login. */
export const OpenAppConfigRsp = record({
  h5_url: str, // root of the in-app web pages
  user_group: str,
  tim_app_id: str,
  online: int, // users online
  ali_app_id: str,
  show_follow_tips: str, // text for users whose intimacy is too low to follow a person
  logo: str,
  wx_app_id: str,
  wx_customer_service_corp_id: str,
  wx_customer_service_link: str,
  cos_bucket_name: str, // object storage
  cos_region: str,
  cos_url: str, // start of the addresses of all stored files
  location_key: str,
  cos_auth: str, // the key that signs the addresses of stored files
  location_purpose_key: str,
  default_avatar_male: str,
  default_avatar_female: str,
  default_nickname: str,
  module_invite: str, // "module_…": subtitles of the cards on the user's own tab, until `SystemConfigRsp` is there
  module_profit: str,
  module_recharge: str,
  module_fuli: str,
  warning_tip: str, // warns of fraud, in chats and where coins are bought
  active_user_warning_tip: str,
  is_examine: int,
  exchange_withdraw_service: int,
  exchange_withdraw_service_f: num, // fee of a withdrawal, in percent of the points
  approve_account: dict(any), // the customer service: "id", "nickname", "avatar", "sex", "group_flg"
  remove_strange_flg_day: int,
  remove_not_strange_flg_day: int,
  share_url: str,
  replace_text: list(str), // words for the texts of the app, by position: 0 WeChat, 1 Alipay, 2 price, 4 VIP
  open_invite: int, // 1: users can invite friends
  toast_time: int, // seconds
  popup_time: int, // seconds that the banner of a new message stays
  message_roll_back_interval: int, // seconds in which `message_roll_back_num` messages to one peer can be revoked
  message_roll_back_num: int,
  open_gift_remind: int, // the user has to confirm gifts that cost more coins than this, except blind boxes
  max_picture_num: int, // pictures in an album
  open_gift_remind_interval: int,
  open_near: opt(int), // 0: without the lists of people and posts nearby
  zego_video_quality: opt(int), // picture of video calls: 1 360p, 2 540p, 3 720p, 4 1080p
  black_device: opt(int),
  use_kf_type: opt(int), // customer service: 1 a chat with `approve_account`, otherwise a web chat
})
export type OpenAppConfigRsp = Infer<typeof OpenAppConfigRsp>

/** The configuration for signed-in users. */
export const SystemConfigRsp = record({
  notify_account: str, // account in the message service that sends system notices
  dynamic_account: opt(str), // account that sends notices about comments
  zego_app_id: str,
  zego_app_sign: str,
  h5_url: opt(str), // unused: `OpenAppConfigRsp` has the address
  default_avatar: str, // for the user's sex
  become_guard_limit: int, // guard value, in ℃, that makes a person a guard
  customer_service: dict(str), // "service_time": the hours of the customer service
  media_message_limit_intimacy_exp: num, // intimacy needed to send pictures
  voice_message_limit_intimacy_exp: num,
  set_online_intimacy_unlock: opt(num), // intimacy needed to be told when the peer comes online
  set_stealth_intimacy_unlock: opt(num), // intimacy needed to appear offline to the peer
  private_video_intimacy_unlock: num, // intimacy needed to call
  show_follow_intimacy: num, // intimacy needed to follow
  module_invite: str, // "module_…": subtitles of the cards on the user's own tab
  module_profit: str,
  module_vp: str,
  share_url: opt(str),
  module_recharge: str,
  short_play_resource_url: str, // start of the addresses of all episodes of short dramas
  module_fuli: str, // shown when no task is left
  chat_setting: dict(any), // numbers and texts for the explanations of prices and income
  is_examine: int,
  open_invite: int, // 1: users can invite friends
  short_play_open_status: int, // 1: there are short dramas
  super_invite_level: int, // 0: the user is no agent
  super_invite_show_info: int, // 1: agents can see what their members do
  appo_forbid_num: int,
  grab_chat_voi_minute_coin: int,
  grab_chat_vid_minute_coin: int,
  open_female_grow_up: int, // 1: women have the growth page
  zego_video_quality: opt(int), // as in `OpenAppConfigRsp`
  can_rollback_msg: opt(int), // 1 messages can be revoked
  short_fast_video_popup: opt(int), // 1: men who open the wall of videos are offered a match
  kefu_user_id: opt(list(int)), // user ids of the customer service
})
export type SystemConfigRsp = Infer<typeof SystemConfigRsp>

export const VersionReq = record({ channel_id: int, platform: int }) // both 1
export type VersionReq = Infer<typeof VersionReq>

export const VersionRsp = record({
  name: opt(str),
  version: int, // newest build number; 0 none
  version_code: opt(str), // the name of the version; not used
  desc: opt(str),
  download_url: opt(str),
  release_time: opt(str),
  logo: str,
  size: opt(str),
  is_force: opt(int), // 1: users cannot put the update off
  md5: str,
})
export type VersionRsp = Infer<typeof VersionRsp>

/** What to load again: 1 gifts, 2 SystemConfigRsp, 3 tasks. */
export const SystemUpdateData = record({ type: int })
export type SystemUpdateData = Infer<typeof SystemUpdateData>

/** Steps to a full profile, each 0 while it is not done: "1" fields, "2" voice and album, "3" posts, "4" video. */
export const InformationRemindRsp = record({ data: dict(int) })
export type InformationRemindRsp = Infer<typeof InformationRemindRsp>

/** `type` is a `BannerPlace`. */
export const BannerReq = TypeReq
export type BannerReq = TypeReq

export const BannerItem = record({
  pic: str,
  jump_uri: opt(str),
  jump_type: int, // 1 `jump_uri` names a page of the app, 2 it is a web address
})
export type BannerItem = Infer<typeof BannerItem>

export const BannerRsp = record({
  list: list(BannerItem),
  extra: any, // how many people are online, only for the matching pages
})
export type BannerRsp = Infer<typeof BannerRsp>

export const AgreementCenterItem = record({ id: int, title: str })
export type AgreementCenterItem = Infer<typeof AgreementCenterItem>

export const AgreementCenterRsp = record({ list: list(AgreementCenterItem) })
export type AgreementCenterRsp = Infer<typeof AgreementCenterRsp>

export const ChargeSettingItem = record({
  key: int, // the price in coins
  charm_limit: int, // charm value needed
  level: int, // charm level that begins at `charm_limit`
})
export type ChargeSettingItem = Infer<typeof ChargeSettingItem>

/** The prices that a user may choose: calls by the minute, chat by the message. */
export const ChargeSettingRsp = record({
  voice: list(ChargeSettingItem),
  video: list(ChargeSettingItem),
  appo: list(ChargeSettingItem), // video calls from the wall of videos
  chat: list(ChargeSettingItem),
})
export type ChargeSettingRsp = Infer<typeof ChargeSettingRsp>
