import { PASSED } from '@contract/codes'
import { isInStealth, isOfficial } from '../account'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { pageOf, rowsAfter } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { distance, readPlace } from '../home/places'
import { commentsFor, commentStates, removeComment, write } from './comments'
import type { Post } from './posts'
import { release, removePost } from './release'
import { shown, shownComment } from './shown'
import { topics } from './topics'

/** How many posts and comments a page has. The app expects the same numbers: a shorter page is the last one. */
const POSTS = 10
const COMMENTS = 15

const FOLLOWED = 1
export const TOPIC = 4
export const OF_USER = 5

/** Approved posts: the user's own, and those of the other sex whose authors are not in stealth. */
const recommended = ({ world, me }: MemberContext) =>
  world.posts.open.filter(
    ({ author }) => author === me || (author.sex !== me.sex && !isInStealth(author, world.now())),
  )

/** The post with this id. Fails if it is gone, or if the user may not read it. */
function postAt({ world, me }: MemberContext, id: number): Post {
  const post = world.posts.find(id)
  const isOpen = post && (post.status === PASSED || post.author === me || isOfficial(me))
  if (!isOpen) throw new Refusal(404, '动态已经不在了')
  return post
}

export const feed = {
  dynamicList(context, { type, page, last_id, topic_id, to_user_id }) {
    const { world, me } = context
    const rows = (posts: Post[]) => {
      const { list, last_id: last } = rowsAfter(posts, last_id, POSTS)
      return { list: list.map((post) => shown(context, post)), last_id: last }
    }
    if (type === FOLLOWED)
      return rows(world.posts.open.filter(({ author }) => world.follows.has(me.id, author.id)))
    if (type === TOPIC) return rows(world.posts.open.filter(({ topic }) => topic?.id === topic_id))
    if (type === OF_USER) {
      const own = to_user_id === me.id ? world.posts.all : world.posts.open
      return rows(own.filter(({ author }) => author.id === to_user_id))
    }
    const list = pageOf(recommended(context), page, POSTS)
    return { list: list.map((post) => shown(context, post)), last_id: null }
  },

  dynamicNearList(context, { page, longitude, latitude }) {
    const here = readPlace(longitude ?? '', latitude ?? '')
    if (!here) throw new Refusal(400, '暂无法定位,请稍后再试')
    const near = recommended(context)
      .flatMap((post) => (post.place ? { post, away: distance(here, post.place) } : []))
      .sort((one, other) => one.away - other.away)
    return { list: pageOf(near, page, POSTS).map(({ post }) => shown(context, post)), last_id: null }
  },

  dynamicInfo: (context, { id }) => shown(context, postAt(context, id)),

  dynamicRelease(context, request) {
    release(context, request)
    return context.world.countersOf(context.me)
  },

  dynamicRemove({ world, me }, { id }) {
    const post = world.posts.find(id)
    if (post && post.author !== me && !isOfficial(me)) throw new Refusal(403, '不能删除该动态')
    // If the post is already gone, the request succeeds, too: it may be a repeat after a lost reply.
    if (post) removePost(world, post)
    return world.countersOf(me)
  },

  dynamicPraise(context, { id }) {
    const { world, me } = context
    const { author, praises, status } = postAt(context, id)
    if (author === me || status !== PASSED) throw new Refusal(403, '不用给自己点赞哦~')
    world.checkApart(me, author, '点赞')
    if (!praises.delete(me.id)) praises.add(me.id)
    return {}
  },

  dynamicComment: (context, request) => write(context, postAt(context, request.id), request),

  dynamicCommentList(context, { id, last_id }) {
    const post = postAt(context, id)
    const { list, last_id: last } = rowsAfter(commentsFor(context.me, post), last_id ?? 0, COMMENTS)
    return { list: list.map((comment) => shownComment(context.me, post, comment)), last_id: last }
  },

  dynamicCommentRemove(context, { id, last_id }) {
    removeComment(context, postAt(context, id), last_id ?? 0)
    return {}
  },

  getDynamicNotifyStatus: (context, { to_user_ids }) => ({
    list: commentStates(context, to_user_ids.split(',').map(Number)),
  }),

  getHotSubject: () => ({ list: topics }),
  getReleaseSubject: () => ({ list: topics }),

  subjectInfo(context, { id }) {
    const topic = topics.find((topic) => topic.id === id)
    if (!topic) throw new Refusal(404, '话题不存在')
    const posts = context.world.posts.open.filter((post) => post.topic === topic)
    // On the topic's own page, `hot` is the number of people who have posted.
    return { ...topic, hot: new Set(posts.map(({ author }) => author)).size }
  },
} satisfies MemberHandlers
