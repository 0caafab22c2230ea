import { isDeepStrictEqual } from 'node:util'
import { PASSED, PostKind, REFUSED } from '@contract/codes'
import { LONGEST_POST, MOST_POST_PICTURES } from '@contract/limits'
import type { DynamicReleaseReq } from '@contract/records/feed'
import { UploadKind } from '@contract/storage'
import { fits } from '@contract/text'
import type { MemberContext } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { coarse, nearestCity, readPlace } from '../home/places'
import { deleteUnused } from '../media/unused'
import { COMMON, notify } from '../messages/notices'
import { isRatio } from '../text'
import type { World } from '../world'
import type { Medium, Post } from './posts'
import { topics } from './topics'

/** The pictures or the video of a new post; null if `resource` is not valid, or has a file that is not the user's. */
function mediaOf({ world, me }: MemberContext, { type, resource }: DynamicReleaseReq): Medium[] | null {
  const isOwn = (address: string, kind: string) =>
    world.uploads.isFrom(me.id, address, UploadKind.SQUARE, kind)
  if (type === PostKind.PICTURES) {
    const isFine = resource.length >= 1 && resource.length <= MOST_POST_PICTURES
    return isFine && resource.every((address) => isOwn(address, 'image'))
      ? resource.map((address) => ({ resource: address }))
      : null
  }
  const [video = '', cover = '', size = ''] = resource
  const isFine = type === PostKind.VIDEO && resource.length === 3 && isRatio(size)
  return isFine && isOwn(video, 'video') && isOwn(cover, 'image')
    ? [{ resource: cover, video_resource: video, size }]
    : null
}

const filesOf = ({ media }: Pick<Post, 'media'>) =>
  media.flatMap(({ resource, video_resource }) => (video_resource ? [resource, video_resource] : [resource]))

/** Removes a post, and ends its review. */
function withdraw(world: World, post: Post): void {
  if (post.review) world.reviews.withdraw(post.review)
  world.posts.remove(post)
}

export function removePost(world: World, post: Post): void {
  withdraw(world, post)
  deleteUnused(world, post.author, filesOf(post))
}

/** Checks a new post, and returns its content. */
function draftOf(context: MemberContext, request: DynamicReleaseReq) {
  const { content, topic_id, location, longitude, latitude, type } = request
  if (!content || !fits(content, LONGEST_POST)) throw new Refusal(400, `动态内容需要在${LONGEST_POST}字以内`)
  const media = mediaOf(context, request)
  if (!media) throw new Refusal(400, '请重新上传图片或视频')
  const topic = topics.find(({ id }) => id === topic_id) ?? null
  if (topic_id !== 0 && !topic) throw new Refusal(404, '话题不存在')
  // The server names the city itself, since nobody reviews the text that the user's app has sent as `location`.
  const place = location ? readPlace(longitude, latitude) : null
  const where = { location: place ? nearestCity(place) : '', place: place && coarse(place) }
  return { type, topic, content, media, ...where }
}

/** Takes a new post. Others see it once it has been approved. */
export function release(context: MemberContext, request: DynamicReleaseReq): void {
  const { world, me } = context
  const draft = draftOf(context, request)
  const files = filesOf(draft)
  // Each post has files of its own. If files come again, the first reply got lost, and the user may have changed the
  // post since. The new post then replaces the first one, unless that has already been approved.
  const sent = world.posts.all.filter(
    (post) => post.author === me && filesOf(post).some((file) => files.includes(file)),
  )
  if (sent.some((post) => isDeepStrictEqual({ ...post, ...draft }, post))) return
  world.posts.releases.check(me.id, world.now())
  const replaced = sent.filter(({ status }) => status !== PASSED)
  for (const post of replaced) withdraw(world, post)
  const post = world.posts.add({ ...draft, author: me, created: world.now() })
  post.review = world.reviews.add({
    kind: '动态',
    user: me,
    text: draft.content,
    files,
    decide: (isApproved, reason) => decide(world, post, isApproved, reason),
  })
  deleteUnused(world, me, replaced.flatMap(filesOf))
}

function decide(world: World, post: Post, isApproved: boolean, reason: string): void {
  const { author } = post
  Object.assign(post, { status: isApproved ? PASSED : REFUSED, reason: reason || null, review: null })
  notify(world, author, {
    message_type: COMMON,
    title: isApproved ? '动态已发布' : '动态未通过审核',
    content: isApproved ? '你的动态已通过审核，大家都能看到啦～' : `${reason}，请修改后重新发布。`,
    extra_data: { jump_type: '1', jump_route: 'SOCIAL_USER', jump_params: author.id, jump_desc: '查看动态' },
  })
  if (!isApproved) return
  world.tasks.did(author, 'release_news_dynamic')
  world.posts.onApproved(post)
}
