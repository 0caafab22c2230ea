import { type Infer, any, dict, int, list, opt, record, str } from '../codec'

export const DynamicListReq = record({
  page: int, // from 1; always 1 for types 4 and 5
  type: int, // 1 by people whom the user follows, 3 recommended, 4 of a topic, 5 of a user
  last_id: int, // 0 for type 3 and for the first page; otherwise the `last_id` of the previous reply
  topic_id: int, // 0 unless type 4
  to_user_id: int, // 0 unless type 5
})
export type DynamicListReq = Infer<typeof DynamicListReq>

/** A post. */
export const DynamicItemRsp = record({
  id: int,
  user_id: int,
  topic_id: int, // 0 none
  topic_content: str, // title of the topic
  content: str,
  location: opt(str),
  resource_type: int, // a `PostKind`
  // "resource" is the address of a picture, or of the cover of a video. Only a video has "video_resource", its address,
  // and "size", its width / height as text.
  resource: list(dict(any)),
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
  chat_up: opt(int), // 1: the author was already greeted
  is_praise: opt(int), // 1 liked
  status: opt(int), // 1 reviewing, 2 approved, 3 rejected
  reason: opt(str), // of the rejection
  user_avatar_frame: int,
  is_black: int, // 1: author or user has blocked the other, so that lists do not show the post
  member_flg: int, // 1: the author is VIP
})
export type DynamicItemRsp = Infer<typeof DynamicItemRsp>

export const DynamicListRsp = record({ list: list(DynamicItemRsp), last_id: opt(int) })
export type DynamicListRsp = Infer<typeof DynamicListRsp>

/** A comment on a post, with the answer of the post's author. Also the notice about a new comment or answer. */
export const DynamicCommentListItem = record({
  id: int,
  user_id: int, // who has written the comment
  content: str,
  create_time: str,
  reply_content: opt(str),
  reply_time: opt(str),
  resource: opt(str), // picture of the post, or cover of its video
  resource_type: opt(int), // a `PostKind`
  dynamic_id: opt(int), // the post
  // Who has written the comment, or in a notice the answer: "id", "nickname", "avatar", "avatar_frame",
  // "real_person_auth", "real_name_auth", "group_flg" and "select".
  user: dict(any),
})
export type DynamicCommentListItem = Infer<typeof DynamicCommentListItem>

export const DynamicCommentListRsp = record({ list: list(DynamicCommentListItem), last_id: int })
export type DynamicCommentListRsp = Infer<typeof DynamicCommentListRsp>

export const DynamicCommentReq = record({
  id: int, // the post
  category: int, // 1 comment, 2 answer of the post's author to a comment
  content: str,
  reply_id: int, // the comment that is answered; 0 if `category` is 1
})
export type DynamicCommentReq = Infer<typeof DynamicCommentReq>

export const DynamicReleaseReq = record({
  type: int, // 1 pictures, 2 video
  topic_id: int, // 0 none
  content: str,
  resource: list(str), // addresses of the pictures; or of a video and its cover, then width / height with two decimals
  location: str, // empty: without a place
  longitude: str,
  latitude: str,
})
export type DynamicReleaseReq = Infer<typeof DynamicReleaseReq>

/** A topic that posts can belong to. */
export const SubjectItemRsp = record({
  id: int,
  title: str,
  create_time: opt(str),
  content: opt(str),
  hot: int, // 3: a popular topic; on the topic's own page, how many people have posted
  pic: opt(str),
})
export type SubjectItemRsp = Infer<typeof SubjectItemRsp>

export const SubjectListRsp = record({ list: list(SubjectItemRsp) })
export type SubjectListRsp = Infer<typeof SubjectListRsp>
