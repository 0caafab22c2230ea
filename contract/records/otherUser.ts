// Codes shared by these records: "sex" 2 male, 3 female; "real_person_auth" and "real_name_auth" 2 passed;
// "group_flg" 3 official account; "select" 1 red nickname. The choices of a profile ("income", "height" ...)
// are positions in their list, from 1; 0 not set. "vidp", "voip" and "chatp" are prices in coins.
import { any, dict, int, intMap, list, opt, record, str, type Infer } from '../codec'
import { UserMedia } from './media'

/** The home page of another user. */
export const ToUserInfo = record({
  id: int,
  nickname: str,
  show_number: str,
  avatar: str,
  birthday: str,
  phone: int, // verification state
  sex: int,
  real_person_auth: int,
  real_name_auth: int,
  avatar_frame: int,
  city: str,
  remark: str, // the viewer's name for the user
  vp: int,
  group_flg: int,
  select: opt(int), // null counts as 1
  wealth: dict(any),
  charm: dict(any),
  income: int,
  height: int,
  weight: int,
  emotional_state: int,
  live: int,
  constellation: int,
  intro: str,
  tag: str,
  work: int,
  date_intention: int,
  education: int,
  media_information: dict(list(dict(any))), // "picture", "voice", "home_video": keys of UserMediaItem
  follow: int,
  is_black: int,
  say_hi: int,
  is_mine: int, // 1 the viewer's own page
  ta_guard_top: dict(any),
  gift_wall: intMap(int), // gift id -> how many were received
  guard_exp: int,
  guard_need_exp: int,
  hide_account: int, // charm value: 1 hidden
  hide_guardian: int,
  hide_gift: int,
  guard_show_type: int,
  recent_dynamic: list(str),
  guard_rank: list(dict(any)),
  online: int,
  recent_online: str,
  vidp: int,
  voip: int,
  chatp: int,
  stealth: opt(int),
  new_user: int,
  member_flg: int,
})
export type ToUserInfo = Infer<typeof ToUserInfo>

/** The other side of a chat. */
export const ToChatUserInfo = record({
  id: int,
  nickname: str,
  show_number: str,
  avatar: str,
  birthday: str,
  sex: int,
  real_person_auth: int,
  real_name_auth: int,
  avatar_frame: int,
  bubble: int,
  active_user_id: int,
  city: str,
  income: int,
  group_flg: int,
  emotional_state: int,
  constellation: int,
  intro: str,
  work: int,
  date_intention: int,
  education: int,
  select: opt(int),
  media_information: list(dict(any)), // keys of UserMediaItem
  intimacy: dict(any), // "m_exp" is the value
  follow: int,
  show_rule: int, // for the intimacy popup
  tag: opt(str),
  is_black: int,
  mutual_guard_top: int,
  online: int,
  is_try_chat: int, // not 0: a try chat
  vidp: int,
  voip: int,
  stealth: int,
  chatp: int,
  device_type: int,
})
export type ToChatUserInfo = Infer<typeof ToChatUserInfo>

/** What the signed-in user tells about themselves beyond UserInfo. */
export const UserProfile = record({
  user_id: int,
  height: int,
  income: int,
  weight: int,
  emotional_state: int,
  live: int,
  constellation: int,
  tag: opt(str),
  intro: opt(str),
  work: int,
  date_intention: int,
  education: int,
  user_media: opt(UserMedia),
})
export type UserProfile = Infer<typeof UserProfile>

export const SearchUserReq = record({ code: str }) // a user number or a nickname
export type SearchUserReq = Infer<typeof SearchUserReq>

export const SearchUserInfo = record({
  id: int,
  nickname: str,
  avatar: str,
  birthday: str,
  sex: int,
  height: int,
  real_person_auth: int,
  real_name_auth: int,
  select: int,
  group_flg: int,
})
export type SearchUserInfo = Infer<typeof SearchUserInfo>

export const SearchUserRsp = record({ last_id: int, list: list(SearchUserInfo) })
export type SearchUserRsp = Infer<typeof SearchUserRsp>

/** A suggested nickname and the id of the suggestion. */
export const UserNicknameRsp = record({ nickname: str, id: int })
export type UserNicknameRsp = Infer<typeof UserNicknameRsp>
