import { any, dict, int, num, opt, record, str, type Infer } from '../codec'
import { TeenagersModeRsp } from './login'

/** The signed-in user. The "open_" switches are 1 on, 2 off: some show something to others, and one hides it. */
export const UserInfo = record({
  id: int,
  nickname: str,
  show_number: str, // the user number shown to people
  avatar: str,
  phone: str,
  invite_id: int, // the inviter; 0 none
  original_avatar: str, // what the own pages show
  birthday: str,
  sex: int, // 2 male, 3 female
  real_person_auth: int, // 2 passed
  real_name_auth: int, // 2 passed
  follow_rule_video: opt(int), // 1 recorded
  need_follow_rule_video: opt(int), // 1 must be recorded
  avatar_frame: int,
  city: opt(str),
  select: opt(int), // 1 red nickname
  bubble: int,
  honor: int,
  open_hide_guardian: int, // guards: 1 hidden, 2 shown
  open_hide_level: int, // charm value: 1 shown, 2 hidden
  open_message: int,
  open_rob_chat: int, // audio and video matching
  open_stealth: int,
  open_rank_show: int,
  open_recv_gift_show: int, // received gifts: 1 shown, 2 hidden
  open_city_location: int,
  open_system_accost: int, // recommendation
  open_video: int,
  open_voice: int,
  open_appo: int, // speed match
  open_cge: int, // charging
  open_daily_wiring: int, // daily match-making
  vidp: int, // own prices in coins: video call, a minute
  voip: int, // voice call, a minute
  appovidp: int, // speed-match video, a minute
  chatp: int, // text message
  open_tv: int,
  group_flg: int, // 3 official account
  fans: opt(int),
  friend: opt(int), // mutual follows
  follow: opt(int),
  dynamic_num: opt(int),
  adolescent_mode: TeenagersModeRsp,
  black_status: int, // 1 blacklisted by the system
  hide_city: int, // 1 hidden, 0 shown
  say_hello_1: int, // default greeting voice; 0 none
  say_hello_2: int, // default greeting text
  say_hello_3: int, // default greeting image
  kf_code: opt(str), // customer service
})
export type UserInfo = Infer<typeof UserInfo>

export const UserAccountInfo = record({
  coin: int,
  score: num, // points
  total_score: opt(num),
  total_free_coin: opt(int),
  total_free_dot: opt(num),
})
export type UserAccountInfo = Infer<typeof UserAccountInfo>

/** VIP state, wealth and charm values, what is free, cards and the figures of today. */
export const UserAccountOther = record({
  vp: int,
  vp_total_day: int,
  vp_expire: str, // date and time; VIP while later than now
  wealth: int,
  charm: int,
  free_call_video_num: int,
  free_call_voice_num: int,
  free_speed_video_num: int, // matches
  free_speed_voice_num: int,
  free_appo_call_num: int, // speed match
  free_appo_call_time: int,
  user_chat_card: int,
  user_accost_card: int,
  chat_num: int, // people chatted with
  new_chat_num: int,
  online_time: int,
  recv_video: int, // calls received
  answer_video: int,
  video_time: int, // seconds in calls
})
export type UserAccountOther = Infer<typeof UserAccountOther>

export const UserStatisticInfo = record({
  fans: int, // -1: the reply carries no counters
  friend: int,
  follow: int,
  dynamic_num: int,
})
export type UserStatisticInfo = Infer<typeof UserStatisticInfo>

export const NotifyUnreadRsp = record({ call: int, visit: int, follow: int, dynamic_num: int })
export type NotifyUnreadRsp = Infer<typeof NotifyUnreadRsp>

/** The rule-confirmation video: the text to read aloud and why the last one was rejected. */
export const UserFollowRuleData = record({ content: str, last_record_reason: str })
export type UserFollowRuleData = Infer<typeof UserFollowRuleData>

/** The new `black_status` of the signed-in user. */
export const SystemBlackStatusData = record({ type: int })
export type SystemBlackStatusData = Infer<typeof SystemBlackStatusData>

export const UserChangeSignal = record({
  type: int, // see `Changed`
  data: opt(dict(any)), // the changed fields of the profile, or how the balance has changed
})
export type UserChangeSignal = Infer<typeof UserChangeSignal>

/**
 * The one changed field of the own profile: "nickname", "birthday", "intro" or "tag" with a text; "height",
 * "weight", "emotional_state", "live", "work", "income" or "education" with a code; "hide_city" with 1 or 0.
 */
export const EditUserProfileReq = dict(any)
export type EditUserProfileReq = Infer<typeof EditUserProfileReq>

/** The changed switch or price of the own account, with the meanings of `UserInfo`; the others stay null. */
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
