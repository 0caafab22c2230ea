import { any, type Infer, int, list, opt, record, str } from '../codec'

export const RecommendReq = record({
  page: int,
  birth: int, // age range: position in `PersonInformation.screenAge`, from 1
  type: int, // 0 recommended, 1 new users, 3 users who are online
})
export type RecommendReq = Infer<typeof RecommendReq>

export const NearReq = record({ page: int, birth: int, longitude: str, latitude: str })
export type NearReq = Infer<typeof NearReq>

/** A person on the home tab. */
export const RecommendItem = record({
  member_flg: int, // 1 VIP
  id: int,
  avatar_frame: int,
  select: int,
  show_number: str,
  avatar: str,
  nickname: str,
  intro: str,
  birthday: str,
  work: int,
  height: int, // cm above 140, 0 not set
  income: int,
  real_person_auth: int, // 2 passed
  real_name_auth: int, // 2 passed
  online: int, // 1 online
  new_user: int, // 1 new
  picture_wall: list(str), // addresses of the album's pictures
  voice: str, // address of the voice introduction; empty if there is none
  city: str,
  chat_up: int, // 1 already greeted
  sex: int, // 2 male, 3 female
  voice_duration: int, // seconds
})
export type RecommendItem = Infer<typeof RecommendItem>

export const RecommendRsp = record({ list: list(RecommendItem) })
export type RecommendRsp = Infer<typeof RecommendRsp>

export const NearItem = record({ ...RecommendItem.shape, distance: str /* "12km" */ })
export type NearItem = Infer<typeof NearItem>

export const NearRsp = record({ list: list(NearItem) })
export type NearRsp = Infer<typeof NearRsp>

/** A person in a list of fans, friends, guards and the like. */
export const UserSimpleListItem = record({
  id: int,
  avatar: str,
  nickname: str,
  birthday: str,
  sex: int, // 2 male, 3 female
  real_person_auth: int, // 2 passed
  real_name_auth: int, // 2 passed
  avatar_frame: int,
  charm_level: opt(int), // -1 hidden
  wealth_level: opt(int),
  chat_up: opt(int), // 1 already greeted
  exp: any, // intimacy, or the guard value in lists of guards; a number or a text
  last_time: opt(str), // time of the last chat; in lists of guards, when the guarding began
  follow: opt(int), // 1 followed by the user
  coin: opt(int), // only for men who look for a match: coins a minute
  select: opt(int),
  group_flg: opt(int), // 3 official account, 1 or null all others
  member_flg: opt(int), // 1 VIP
})
export type UserSimpleListItem = Infer<typeof UserSimpleListItem>

export const UserSimpleListRsp = record({ list: list(UserSimpleListItem) })
export type UserSimpleListRsp = Infer<typeof UserSimpleListRsp>

/** One visitor of the user's profile. */
export const RecentVisitItem = record({
  id: int,
  avatar: str,
  nickname: str,
  birthday: str,
  real_person_auth: int, // 2 passed
  real_name_auth: int, // 2 passed
  sex: int, // 2 male, 3 female
  avatar_frame: int,
  look_time: str,
  charm_level: int, // -1 hidden
  wealth_level: int,
  num: int, // visits
  member_flg: int, // 1 VIP
  visit: int, // 1 visited back, 0 not yet
  select: opt(int),
})
export type RecentVisitItem = Infer<typeof RecentVisitItem>

export const RecentVisitRsp = record({ list: list(RecentVisitItem) })
export type RecentVisitRsp = Infer<typeof RecentVisitRsp>
