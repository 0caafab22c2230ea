import { PASSED } from '@contract/codes'
import { LONGEST_COMMENT } from '@contract/limits'
import type { DynamicCommentListItem, DynamicCommentReq } from '@contract/records/feed'
import { fits } from '@contract/text'
import { type Account, isHeard, isOfficial } from '../account'
import type { MemberContext } from '../api/handlers'
import { Refusal } from '../api/refusal'
import type { World } from '../world'
import type { Comment, Post } from './posts'
import { answerFor, isSeenBy, shownComment } from './shown'

/** `category` of a request in which the author of the post answers a comment. */
export const ANSWER = 2

/** The states of a comment. The app shows them with the notice about the comment. */
export const OPEN = 1
export const ANSWERED = 2
export const REMOVED = 3

/** Sends a notice about a comment or an answer, unless its writer is blacklisted (not `isHeard`). */
function tell(world: World, receiver: Account, post: Post, comment: Comment, writer: Account): void {
  if (!isHeard(writer)) return
  receiver.unread.dynamic_num++
  const line = writer === post.author ? '回复了你的评论' : '评论了你的动态'
  world.signal(
    receiver.id,
    'send_dynamic_notify',
    shownComment(receiver, post, comment, writer),
    writer.nickname + line,
  )
}

export function addComment(world: World, writer: Account, post: Post, content: string): Comment {
  const added = world.posts.comment(post, { author: writer, content, created: world.now() })
  tell(world, post.author, post, added, writer)
  return added
}

export function addAnswer(world: World, post: Post, comment: Comment, content: string): void {
  comment.answer = { content, created: world.now(), isHidden: !isHeard(post.author) }
  tell(world, comment.author, post, comment, post.author)
}

/** Adds a comment, or the answer of the post's author. A comment can have only one answer. */
export function write(
  { world, me }: MemberContext,
  post: Post,
  { category, content, reply_id }: DynamicCommentReq,
): DynamicCommentListItem {
  if (!content.trim() || !fits(content, LONGEST_COMMENT))
    throw new Refusal(400, `评论内容需要在${LONGEST_COMMENT}字以内`)
  const isAnswer = category === ANSWER
  const answered = isAnswer
    ? post.comments.find((comment) => comment.id === reply_id && isSeenBy(me, comment))
    : undefined
  if (isAnswer && !answered) throw new Refusal(404, '评论已删除')
  if (post.status !== PASSED) throw new Refusal(404, '动态不存在')
  world.checkApart(me, answered?.author ?? post.author, '评论')
  if (!isAnswer && post.author === me) throw new Refusal(403, '选择一条评论来回复吧')
  if (isAnswer && post.author !== me) throw new Refusal(403, '只有发布者可以回复哦')
  if (answered?.answer) throw new Refusal(403, '您已经回复过该评论啦~')
  world.posts.pace.check(me.id, world.now())
  if (answered) addAnswer(world, post, answered, content)
  return shownComment(me, post, answered ?? addComment(world, me, post, content))
}

/**
 * The comments that `me` may read: all for the author of the post and for official accounts, only their own for others.
 * Comments of blacklisted users are shown only to their writers.
 */
export function commentsFor(me: Account, post: Post): Comment[] {
  const seesAll = post.author === me || isOfficial(me)
  return post.comments.filter((comment) => isSeenBy(me, comment) && (seesAll || comment.author === me))
}

export function removeComment({ world, me }: MemberContext, post: Post, id: number): void {
  const comment = post.comments.find((held) => held.id === id)
  if (!comment) return // already deleted: may be a repeat after a lost reply
  if (comment.author !== me && post.author !== me && !isOfficial(me)) throw new Refusal(403, '不能删除该评论')
  world.posts.removeComment(post, comment)
}

/** The states of these comments, by id. Leaves out comments that are neither by the user nor on the user's posts. */
export function commentStates({ world, me }: MemberContext, ids: number[]): Map<number, number> {
  const found = ids.flatMap((id) => world.posts.findComment(id) ?? [])
  const own = found.filter(
    ({ post, comment }) => isSeenBy(me, comment) && (post.author === me || comment.author === me),
  )
  return new Map(
    own.map(({ post, comment }) => [
      comment.id,
      comment.isRemoved ? REMOVED : answerFor(me, post, comment) ? ANSWERED : OPEN,
    ]),
  )
}
