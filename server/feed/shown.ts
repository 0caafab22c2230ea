import { FEMALE, MessageKind, PostKind } from '@contract/codes'
import type { DynamicCommentListItem, DynamicItemRsp } from '@contract/records/feed'
import { type Account, isMember } from '../account'
import type { MemberContext } from '../api/handlers'
import { dateTimeText } from '../time'
import type { World } from '../world'
import type { Comment, Post } from './posts'

const PICTURES_ON_PAGE = 4

/** A post as `me` sees it, for a reply. */
export function shown({ world, me }: MemberContext, post: Post): DynamicItemRsp {
  const { author, topic, location } = post
  return {
    id: post.id,
    user_id: author.id,
    topic_id: topic?.id ?? 0,
    topic_content: topic?.title ?? '',
    content: post.content,
    location: location || null,
    resource_type: post.type,
    resource: post.media.map((medium) => ({ ...medium })),
    create_time: dateTimeText(post.created),
    user_avatar: author.avatar,
    user_nickname: author.nickname,
    user_birthday: author.birthday,
    select: author.select ?? 0,
    user_sex: author.sex,
    group_flg: author.group_flg,
    real_person_auth: author.real_person_auth,
    real_name_auth: author.real_name_auth,
    comment_num: post.comments.filter((comment) => isSeenBy(me, comment)).length,
    share_num: 0,
    praise_num: post.praises.size,
    chat_up: world.greetings.has(me.id, author.id) ? 1 : 0,
    is_praise: post.praises.has(me.id) ? 1 : 0,
    status: post.status,
    reason: post.reason,
    user_avatar_frame: author.avatar_frame,
    is_black: world.areApart(me, author) ? 1 : 0,
    member_flg: isMember(author, world.now()) ? 1 : 0,
  }
}

export const isSeenBy = (viewer: Account, { author, isHidden }: Comment): boolean =>
  !isHidden || author === viewer

export const answerFor = (viewer: Account, post: Post, { answer }: Comment) =>
  answer?.isHidden && post.author !== viewer ? null : answer

/**
 * A comment as `viewer` sees it. `about` is the person shown with it: the writer of the comment or, in the notice about
 * an answer, the writer of the answer.
 */
export function shownComment(
  viewer: Account,
  post: Post,
  comment: Comment,
  about = comment.author,
): DynamicCommentListItem {
  const { id, author, content, created } = comment
  const answer = answerFor(viewer, post, comment)
  return {
    id,
    user_id: author.id,
    content,
    create_time: dateTimeText(created),
    reply_content: answer?.content ?? null,
    reply_time: answer && dateTimeText(answer.created),
    resource: post.media[0]?.resource ?? null,
    resource_type: post.type,
    dynamic_id: post.id,
    user: {
      id: about.id,
      nickname: about.nickname,
      avatar: about.avatar,
      avatar_frame: about.avatar_frame,
      real_person_auth: about.real_person_auth,
      real_name_auth: about.real_name_auth,
      group_flg: about.group_flg,
      select: about.select,
    },
  }
}

/** The latest pictures from an author's posts, for the author's personal page. */
export const recentPictures = ({ world, me }: MemberContext, author: Account): string[] =>
  world.areApart(me, author)
    ? []
    : world.posts
        .shownOf(author)
        .flatMap(({ media }) => media.map(({ resource }) => resource))
        .slice(0, PICTURES_ON_PAGE)

/** Sends the latest video post of a woman who has just greeted the receiver, if there is one. Does nothing for men. */
export function sendLatestVideo(world: World, sender: Account, receiver: Account): void {
  const post =
    sender.sex === FEMALE && world.posts.shownOf(sender).find(({ type }) => type === PostKind.VIDEO)
  if (!post) return
  const attr = {
    content: post.content,
    create_time: dateTimeText(post.created),
    location: post.location,
    dynamic_media: post.media,
  }
  const message = { kind: MessageKind.LATEST_POST, content: '[动态]', attr }
  world.messages.post(world.sending.make(sender, receiver, message))
}
