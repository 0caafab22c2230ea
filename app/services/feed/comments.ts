import type { DynamicCommentListItem, DynamicItemRsp } from '@contract/records/feed'
import { byLastId, PagedList } from '@/core/pagedList'
import { Net } from '../net'
import { repeatIfLost } from '../surely'
import { DynamicItemStatModel } from './dynamicItemStatModel'
import { DynamicNotifyStatModel, NotifyState } from './dynamicNotifyStatModel'
import { Posts, SocialInfoData } from './posts'

const PAGE_LENGTH = 15

export type CommentList = PagedList<DynamicCommentListItem>

/** The comments on `post`, as far as the user may read them. Their number is fetched together with the first page. */
export function commentList(post: DynamicItemRsp): CommentList {
  const type = Posts.isMine(post) ? 1 : 0
  const info = SocialInfoData.of(post.id)
  return new PagedList({
    keyOf: ({ id }) => id,
    load: byLastId(PAGE_LENGTH, (last_id) => {
      if (last_id === 0) {
        info.outdate() // a request that is under way may bring the old number of comments
        info.ask().catch(() => {})
      }
      return Net.dynamicCommentList({ id: post.id, type, last_id }).catch((error: unknown) => {
        Posts.forgetIfGone(post, error)
        throw error
      })
    }),
  })
}

/**
 * Updates the number of comments after one was added or removed (-1). The server is asked first, since a page that was
 * opened meanwhile may already have loaded the new number.
 */
export function recount(postId: number, by: 1 | -1): void {
  const post = SocialInfoData.of(postId)
  post.outdate()
  post.ask().catch(() => DynamicItemStatModel.changeComment(postId, by))
}

export async function removeComment(postId: number, list: CommentList, id: number): Promise<void> {
  await repeatIfLost(() => Net.dynamicCommentRemove({ id: postId, last_id: id }))
  list.remove(id)
  recount(postId, -1)
  DynamicNotifyStatModel.update(id, NotifyState.REMOVED)
}
