import { type Infer, any, dict, int, list, opt, record, str } from '../codec'

export const DynamicListReq = record({
  page: int,
  type: int, // 1 main, 3 recommended, 4 of a topic, 5 of a user
  last_id: int, // 0 first page
  topic_id: int, // 0 unless type 4
  to_user_id: int, // 0 unless type 5
})
export type DynamicListReq = Infer<typeof DynamicListReq>

export const DynamicItemRsp = record({
  id: int,
  user_id: int,
  topic_id: int, // 0 none
  topic_content: str,
  content: str,
  location: opt(str),
  resource_type: int, // 1 pictures, else a video
  resource: list(dict(any)), // resource: picture or poster; video_resource; size: width to height, as text
  create_time: str,
  user_avatar: opt(str),
  user_nickname: opt(str),
  user_birthday: opt(str),
  select: opt(int),
  user_sex: opt(int),
  group_flg: opt(int),
  real_person_auth: opt(int),
  real_name_auth: opt(int),
  comment_num: opt(int),
  share_num: opt(int),
  praise_num: opt(int),
  chat_up: opt(int),
  is_praise: opt(int), // 1 liked
  status: opt(int), // 1 reviewing, 2 approved, 3 rejected
  reason: opt(str), // of the rejection
  user_avatar_frame: int,
  is_black: int, // 1 hidden from every feed
  member_flg: int,
})
export type DynamicItemRsp = Infer<typeof DynamicItemRsp>

export const DynamicListRsp = record({ list: list(DynamicItemRsp), last_id: opt(int) })
export type DynamicListRsp = Infer<typeof DynamicListRsp>

export const DynamicCommentListItem = record({
  id: int,
  user_id: int,
  content: str,
  create_time: str,
  reply_content: opt(str),
  reply_time: opt(str),
  resource: opt(str), // the post's picture
  resource_type: opt(int), // 2 video
  dynamic_id: opt(int), // the post
  user: dict(any), // id, nickname, avatar, avatar_frame, real_person_auth, real_name_auth, group_flg, select
})
export type DynamicCommentListItem = Infer<typeof DynamicCommentListItem>

export const DynamicCommentListRsp = record({ list: list(DynamicCommentListItem), last_id: int })
export type DynamicCommentListRsp = Infer<typeof DynamicCommentListRsp>

export const DynamicCommentReq = record({
  id: int, // the post
  category: int, // 1 comment, 2 the publisher's reply
  content: str,
  reply_id: int, // the comment replied to, 0 none
})
export type DynamicCommentReq = Infer<typeof DynamicCommentReq>

export const DynamicReleaseReq = record({
  type: int, // 1 pictures, 2 video
  topic_id: int, // 0 none
  content: str,
  resource: list(str), // the pictures; or video, poster and width to height with two decimals
  location: str,
  longitude: str,
  latitude: str,
})
export type DynamicReleaseReq = Infer<typeof DynamicReleaseReq>

export const SubjectItemRsp = record({
  id: int,
  title: str,
  create_time: opt(str),
  content: opt(str),
  hot: int, // 3 hot
  pic: opt(str),
})
export type SubjectItemRsp = Infer<typeof SubjectItemRsp>

export const SubjectListRsp = record({ list: list(SubjectItemRsp) })
export type SubjectListRsp = Infer<typeof SubjectListRsp>
