import { REVIEWING } from '@contract/codes'
import type { DynamicItemRsp, DynamicListRsp } from '@contract/records/feed'
import { makeAutoObservable, observable, reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { ServerRefusal } from '@/core/net/failures'
import { HeldById } from '@/core/held'
import { PagedList } from '@/core/pagedList'
import { Toast } from '@/navigation/toast'
import { UserAccostRecordModel } from '../chat/peerModels'
import { Notices } from '../messages/notices'
import { UserModel } from '../mine/userModel'
import { UserStatusManager } from '../mine/userStatusManager'
import { Net } from '../net'
import { PersonalUserInfoData } from '../personal/personalUserInfoData'
import { relationChanges } from '../relations/relations'
import { repeatIfLost } from '../surely'
import { tellFailure } from '../tellFailure'
import { DynamicItemStatModel } from './dynamicItemStatModel'

const PAGE_LENGTH = 10
const HIDDEN = 1
const GONE = 404
/** The `type` of a request for the posts of one person. */
const OF_USER = 5
const KEPT = 300_000

/** Where a page of posts starts: its number, from 1, and the `last_id` of the previous page, or 0 if there is none. */
interface Start {
  page: number
  last_id: number
}

export type PostList = PagedList<DynamicItemRsp, Start>

/** The lists on all open pages. A deleted post is removed from each of them. */
const open = new Set<PostList>()
const removed = observable(new Set<number>())
/** Ids of the posts for which a like is being sent. */
const praising = new Set<number>()

atLogout(() => removed.clear())

// When the user blocks a person, that person's posts disappear from the open lists.
relationChanges.on('blocked', ({ userId, isBlack }) => {
  if (!isBlack) return
  for (const list of open) for (const { id, user_id } of list.items) if (user_id === userId) list.remove(id)
})

// Lists that show a post under review are renewed after each notice of the system, since it may be about the review.
reaction(
  () => Notices.systemNotifyList.list.at(-1)?.msg_id,
  (notice) => {
    if (!notice) return // signed out
    for (const list of open) if (list.items.some(({ status }) => status === REVIEWING)) void list.renew()
  },
)

/** Stores who was greeted, and the likes and comments of each post. */
function take(posts: DynamicItemRsp[], askedAt: number): void {
  UserAccostRecordModel.parseInfo(posts.map(({ user_id, chat_up }) => [user_id, chat_up ?? 0]))
  DynamicItemStatModel.parseInfo(posts, askedAt)
}

/** Single posts by their id, for pages that know only the id. */
export const SocialInfoData = new HeldById(async (id) => {
  const askedAt = Date.now()
  const post = await Net.dynamicInfo({ id })
  take([post], askedAt)
  return post
}, KEPT)

/** What the server needs to find the next page: its number, or the id of the last post. */
type Paging = 'page' | 'last_id'

/** A list of posts. Hidden posts are left out; if a page has no others, the next page is fetched. */
export const postList = (paging: Paging, fetch: (start: Start) => Promise<DynamicListRsp>): PostList =>
  new PagedList({
    keyOf: ({ id }) => id,
    async load(cursor) {
      for (let start = cursor ?? { page: 1, last_id: 0 }; ;) {
        const askedAt = Date.now()
        const { list, last_id } = await fetch(start)
        const shown = list.filter(({ id, is_black }) => is_black !== HIDDEN && !removed.has(id))
        take(shown, askedAt)
        const next = { page: start.page + 1, last_id: last_id ?? start.last_id }
        const hasNext = list.length >= PAGE_LENGTH && (paging === 'page' || next.last_id !== start.last_id)
        if (shown.length > 0 || !hasNext) return { items: shown, next: hasNext ? next : null }
        start = next
      }
    },
  })

/** Fetches posts of one person, the newest first. The user's own include those that are under review or were refused. */
export const postsOf = (to_user_id: number, last_id = 0): Promise<DynamicListRsp> =>
  Net.dynamicList({ page: 1, type: OF_USER, last_id, topic_id: 0, to_user_id })

/** A list of posts on a page. */
export class Feed {
  constructor(readonly posts: PostList) {
    makeAutoObservable(this, { posts: false }, { autoBind: true })
  }

  /** The list comes into view: loads it, unless it already has posts. */
  start(): void {
    const { isLoaded, isEmpty, isLoading, refresh } = this.posts
    open.add(this.posts)
    if ((!isLoaded || isEmpty) && !isLoading) void refresh()
  }

  dispose(): void {
    open.delete(this.posts)
  }
}

export const Posts = {
  isMine: ({ user_id }: DynamicItemRsp): boolean => user_id === UserModel.userInfo?.id,

  isRemoved: (id: number): boolean => removed.has(id),

  /**
   * Likes a post, or takes the like back. True if the server has confirmed that. If the request fails, fetches the post
   * to see whether the like was stored.
   */
  async praise(post: DynamicItemRsp): Promise<boolean | void> {
    const { id } = post
    if (Posts.isMine(post)) return Toast.show('不用给自己点赞哦~', 'bottom')
    if (praising.has(id)) return
    praising.add(id)
    const wanted = !DynamicItemStatModel.get(id).isPraise
    try {
      await Net.dynamicPraise({ id })
      DynamicItemStatModel.changePraise(id, wanted)
      return true
    } catch (error) {
      SocialInfoData.of(id).outdate()
      await SocialInfoData.of(id)
        .get()
        .catch((reason) => Posts.forgetIfGone(post, reason))
      if (DynamicItemStatModel.get(id).isPraise !== wanted) tellFailure(error)
    } finally {
      praising.delete(id)
    }
  },

  /** Removes a post from the app if `error` says that the post was deleted. */
  forgetIfGone(post: DynamicItemRsp, error: unknown): void {
    if (error instanceof ServerRefusal && error.code === GONE) forget(post)
  },

  /** The user has published a post: renews the open lists that show posts of the user, or none at all. */
  published(): void {
    for (const list of open) if (list.isEmpty || list.items.some(Posts.isMine)) void list.renew()
  },

  /** Deletes a post everywhere. */
  async remove(post: DynamicItemRsp): Promise<void> {
    // The reply has the signed-in user's own counters, also if an administrator deletes another user's post.
    await UserStatusManager.statisticInfoReset(() => repeatIfLost(() => Net.dynamicRemove({ id: post.id })))
    forget(post)
  },
}

/** Removes a post from the app, since the server no longer has it. */
function forget({ id, user_id }: DynamicItemRsp): void {
  removed.add(id)
  SocialInfoData.of(id).clear()
  PersonalUserInfoData.reset(user_id)
  for (const list of open) list.remove(id)
}
