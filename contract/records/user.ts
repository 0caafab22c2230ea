import { any, dict, int, num, opt, record, str, type Infer } from '../codec'
import { TeenagersModeRsp } from './login'

/** The signed-in user. Switches ("open_…") are 1 on, 2 off. */
export const UserInfo = record({
  id: int,
  nickname: str,
  show_number: str, // the user number shown to people
  avatar: str, // the avatar that others see
  phone: str, // empty if none is bound
  invite_id: int, // the inviter; 0 none
  original_avatar: str, // the avatar chosen last; until it is approved, only the user sees it
  birthday: str,
  sex: int, // 2 male, 3 female
  real_person_auth: int, // real-person check: 0 not done, 1 reviewing, 2 passed, 3 refused
  real_name_auth: int, // real-name check, with the values of `real_person_auth`
  follow_rule_video: opt(int), // 1: the video with the promise to follow the rules is recorded
  need_follow_rule_video: opt(int), // 1: the server has asked for the video with the promise
  avatar_frame: int, // id of the item that the user wears; 0 none
  city: opt(str),
  select: opt(int), // 1 red nickname
  bubble: int, // id of the item that the user wears; 0 none
  honor: int,
  open_hide_guardian: int, // guards: 1 hidden, 2 shown
  open_hide_level: int, // charm value: 1 shown, 2 hidden
  open_message: int,
  open_rob_chat: int, // random matches
  open_stealth: int, // stealth: not being suggested to strangers, or listed as a visitor
  open_rank_show: int,
  open_recv_gift_show: int, // received gifts: 1 shown, 2 hidden
  open_city_location: int,
  open_system_accost: int, // greetings from people whom the app has chosen
  open_video: int, // being offered to men who call several women at the same time
  open_voice: int,
  open_appo: int, // the wall of videos
  open_cge: int, // charging `vidp`, `voip` and `chatp`; if off, the prices of the intimacy level apply
  open_daily_wiring: int, // daily suggestions of people
  vidp: int, // price of video calls, in coins a minute
  voip: int, // price of voice calls, in coins a minute
  appovidp: int, // price of video calls from the wall of videos, in coins a minute
  chatp: int, // price of a message, in coins
  open_tv: int,
  group_flg: int, // 3 official account
  fans: opt(int),
  friend: opt(int), // mutual follows
  follow: opt(int),
  dynamic_num: opt(int), // posts
  adolescent_mode: TeenagersModeRsp,
  black_status: int, // 1: blacklisted by the server, so that nobody gets what the user sends
  hide_city: int, // 1 hidden, 0 shown
  say_hello_1: int, // id of the default voice greeting; 0 none
  say_hello_2: int, // id of the default text greeting; 0 none
  say_hello_3: int, // id of the default picture greeting; 0 none
  kf_code: opt(str), // not used
})
export type UserInfo = Infer<typeof UserInfo>

export const UserAccountInfo = record({
  coin: int,
  score: num, // points
  total_score: opt(num), // all points earned so far
  total_free_coin: opt(int),
  total_free_dot: opt(num),
})
export type UserAccountInfo = Infer<typeof UserAccountInfo>

/** VIP, wealth, charm, coupons and cards of the signed-in user, and how much the user has chatted and called. */
export const UserAccountOther = record({
  vp: int, // 1: is VIP, or was VIP before
  vp_total_day: int,
  vp_expire: str, // date and time; the user is VIP until then
  wealth: int,
  charm: int,
  free_call_video_num: int, // coupons for video calls: each pays for the first minute of a call
  free_call_voice_num: int,
  free_speed_video_num: int, // coupons for matched video calls
  free_speed_voice_num: int,
  free_appo_call_num: int, // coupons for calls from the wall of videos
  free_appo_call_time: int,
  user_chat_card: int, // chat cards: each pays for one message
  user_accost_card: int, // greeting cards: each pays for one message when there are no chat cards left
  chat_num: int, // people to whom the user has written today
  new_chat_num: int, // people to whom the user has written today for the first time
  online_time: int,
  recv_video: int, // calls received yesterday and today, by voice or video
  answer_video: int, // calls answered yesterday and today
  video_time: int, // seconds in calls today, by voice or video
})
export type UserAccountOther = Infer<typeof UserAccountOther>

export const UserStatisticInfo = record({
  fans: int, // -1: the reply does not contain these numbers
  friend: int,
  follow: int,
  dynamic_num: int, // posts
})
export type UserStatisticInfo = Infer<typeof UserStatisticInfo>

/** How many calls were missed, and how many visitors, fans, and comments or answers (`dynamic_num`) are new. */
export const NotifyUnreadRsp = record({ call: int, visit: int, follow: int, dynamic_num: int })
export type NotifyUnreadRsp = Infer<typeof NotifyUnreadRsp>

/**
 * For the video in which the user promises to follow the rules: the text to read aloud, and why the last video was
 * refused.
 */
export const UserFollowRuleData = record({ content: str, last_record_reason: str })
export type UserFollowRuleData = Infer<typeof UserFollowRuleData>

/** The new `black_status` of the signed-in user. */
export const SystemBlackStatusData = record({ type: int })
export type SystemBlackStatusData = Infer<typeof SystemBlackStatusData>

export const UserChangeSignal = record({
  type: int, // see `Changed`
  // For `PROFILE`, the changed fields of `UserInfo`, with `follow_rule_video` spelt "follow_role_video". For `BALANCE`,
  // the key "recharge" after a payment, otherwise "reset".
  data: opt(dict(any)),
})
export type UserChangeSignal = Infer<typeof UserChangeSignal>

/**
 * The one changed field of the user's profile: "nickname", "birthday", "intro" or "tag" with a text; "height",
 * "weight", "emotional_state", "live", "work", "income" or "education" with the position of the choice in its list,
 * from 1; "hide_city" with 1 or 0.
 */
export const EditUserProfileReq = dict(any)
export type EditUserProfileReq = Infer<typeof EditUserProfileReq>

/** The one changed switch or price of the user, with the same meaning as in `UserInfo`. All other fields are null. */
export const EditUserSystemProfileReq = record({
  voip: opt(int),
  vidp: opt(int),
  appovidp: opt(int),
  chatp: opt(int),
  open_hide_guardian: opt(int),
  open_hide_level: opt(int),
  open_message: opt(int),
  open_rob_chat: opt(int),
  open_stealth: opt(int),
  open_system_accost: opt(int),
  open_appo: opt(int),
  open_rank_show: opt(int),
  open_cge: opt(int),
  open_daily_wiring: opt(int),
  open_recv_gift_show: opt(int),
  open_city_location: opt(int),
  open_video: opt(int),
  open_voice: opt(int),
  open_tv: opt(int),
})
export type EditUserSystemProfileReq = Infer<typeof EditUserSystemProfileReq>
