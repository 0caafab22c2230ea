// Fields that these records share: "sex" 2 male, 3 female; "real_person_auth" and "real_name_auth" 2 passed;
// "group_flg" 3 official account; "select" 1 red nickname; "online" 1 online; "tag" numbers of tags, joined by ",".
// The choices of a profile ("income", "height" …) are positions in the lists of `PersonInformation`, from 1; 0 not set.
// "vidp" and "voip" are the coins for a minute of a video or voice call, "chatp" those for a message.
import { any, dict, int, intMap, list, opt, record, str, type Infer } from '../codec'
import { UserMedia } from './media'

/** The page of a user, as the viewer sees it. Users can view their own page, too. */
export const ToUserInfo = record({
  id: int,
  nickname: str,
  show_number: str,
  avatar: str,
  birthday: str,
  phone: int, // 1 no number bound, 2 bound
  sex: int,
  real_person_auth: int,
  real_name_auth: int,
  avatar_frame: int,
  city: str,
  remark: str, // the viewer's name for the user
  vp: int, // 1 VIP
  group_flg: int,
  select: opt(int),
  wealth: dict(any), // has "level"
  charm: dict(any), // has "level", which is -1 if the user hides it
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
  media_information: dict(list(dict(any))), // "picture", "voice" and "home_video", each a list of `UserMediaItem`
  follow: int, // 1 followed by the viewer
  is_black: int, // 1 blocked by the viewer
  say_hi: int, // 1 greeted by the viewer
  is_mine: int, // 1 the viewer's own page
  ta_guard_top: dict(any), // the first of `guard_rank`; empty if there is none
  gift_wall: intMap(int), // gift id -> how many were received
  guard_exp: int, // guard value of the viewer: 1 ℃ for each coin spent on the user
  guard_need_exp: int, // ℃ that the viewer lacks to be a guard
  hide_account: int, // charm value: 1 hidden
  hide_guardian: int,
  hide_gift: int,
  guard_show_type: int,
  recent_dynamic: list(str), // pictures of the latest posts
  guard_rank: list(dict(any)), // the guards, the best first, each a `UserSimpleListItem`
  online: int,
  recent_online: str, // when the user was last online; empty if online now
  vidp: int,
  voip: int,
  chatp: int,
  stealth: opt(int), // 1: the viewer appears offline to the user
  new_user: int,
  member_flg: int, // 1 VIP
})
export type ToUserInfo = Infer<typeof ToUserInfo>

/** The peer of a chat. */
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
  media_information: list(dict(any)), // the approved pictures, each a `UserMediaItem`
  intimacy: dict(any), // "m_exp" is the value
  follow: int, // 1 followed by the user
  show_rule: int, // prices in the intimacy popup: 1 the peer's own, 2 those of each level
  tag: opt(str),
  is_black: int, // 1 blocked by the user
  mutual_guard_top: int, // 1: each is the best guard of the other, so they chat and call for free
  online: int,
  is_try_chat: int, // 1: the two can chat for free for a while
  vidp: int,
  voip: int,
  stealth: int, // 1: the user appears offline to the peer
  chatp: int,
  device_type: int, // 1 Android, 2 iPhone
})
export type ToChatUserInfo = Infer<typeof ToChatUserInfo>

/** The rest of the signed-in user's profile, beyond `UserInfo`. */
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

export const SearchUserReq = record({ code: str }) // a user number, a phone number or a part of a nickname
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
