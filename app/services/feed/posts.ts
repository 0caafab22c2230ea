import type { DynamicItemRsp, DynamicListRsp } from '@contract/records/feed'
import { makeAutoObservable, observable } from 'mobx'
import { atLogout } from '@/core/account'
import { ServerRefusal } from '@/core/net/failures'
import { HeldById } from '@/core/held'
import { PagedList } from '@/core/pagedList'
import { Toast } from '@/navigation/toast'
import { UserAccostRecordModel } from '../chat/peerModels'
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
const KEPT = 300_000

export type PostList = PagedList<DynamicItemRsp>

/** Every list that is on a page: a deleted post leaves them all. */
const open = new Set<PostList>()
const removed = observable(new Set<number>())
/** The posts whose praise is on its way. */
const praising = new Set<number>()

atLogout(() => removed.clear())

// Who has blocked somebody reads nothing more of him.
relationChanges.on('blocked', ({ userId, isBlack }) => {
  if (!isBlack) return
  for (const list of open) for (const { id, user_id } of list.items) if (user_id === userId) list.remove(id)
})

/** Notes what posts tell of their authors and of themselves. */
function take(posts: DynamicItemRsp[], askedAt: number): void {
  UserAccostRecordModel.parseInfo(posts.map(({ user_id, chat_up }) => [user_id, chat_up ?? 0]))
  DynamicItemStatModel.parseInfo(posts, askedAt)
}

/** Single posts, for whoever knows no more than their number. */
export const SocialInfoData = new HeldById(async (id) => {
  const askedAt = Date.now()
  const post = await Net.dynamicInfo({ id })
  take([post], askedAt)
  return post
}, KEPT)

/** What a page of posts is asked for by: its number, or the last post that is held. */
type Paging = 'page' | 'last_id'

/** The posts of one place. Hidden ones are left out: where a page holds nothing else, the next one is asked for. */
export const postList = (paging: Paging, fetch: (cursor: number) => Promise<DynamicListRsp>): PostList =>
  new PagedList({
    keyOf: ({ id }) => id,
    async load(cursor) {
      for (let at = cursor ?? (paging === 'page' ? 1 : 0); ;) {
        const askedAt = Date.now()
        const { list, last_id } = await fetch(at)
        const shown = list.filter(({ id, is_black }) => is_black !== HIDDEN && !removed.has(id))
        take(shown, askedAt)
        const following = paging === 'page' ? at + 1 : last_id
        const next = list.length < PAGE_LENGTH || following === at ? null : following
        if (shown.length > 0 || next === null) return { items: shown, next }
        at = next
      }
    },
  })

/** A list of posts on a page. */
export class Feed {
  constructor(readonly posts: PostList) {
    makeAutoObservable(this, { posts: false }, { autoBind: true })
  }

  /** It comes into view: what is not there yet is loaded. */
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

  /** Praises a post or takes that back. After a failure the server says whether it has counted. True when it has. */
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

  /** A request about a post has failed: maybe its author has deleted it meanwhile. */
  forgetIfGone(post: DynamicItemRsp, error: unknown): void {
    if (error instanceof ServerRefusal && error.code === GONE) forget(post)
  },

  /** Deletes a post everywhere. */
  async remove(post: DynamicItemRsp): Promise<void> {
    // An administrator gets his own counters, which have not changed.
    await UserStatusManager.statisticInfoReset(() => repeatIfLost(() => Net.dynamicRemove({ id: post.id })))
    forget(post)
  },
}

/** It is gone at the server. */
function forget({ id, user_id }: DynamicItemRsp): void {
  removed.add(id)
  SocialInfoData.of(id).clear()
  PersonalUserInfoData.reset(user_id)
  for (const list of open) list.remove(id)
}
