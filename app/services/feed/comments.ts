import type { DynamicCommentListItem, DynamicItemRsp } from '@contract/records/feed'
import { byLastId, PagedList } from '@/core/pagedList'
import { Net } from '../net'
import { repeatIfLost } from '../surely'
import { DynamicItemStatModel } from './dynamicItemStatModel'
import { DynamicNotifyStatModel, NotifyState } from './dynamicNotifyStatModel'
import { Posts } from './posts'

const PAGE_LENGTH = 15

export type CommentList = PagedList<DynamicCommentListItem>

/** What the signed-in user gets to read under a post. */
export function commentList(post: DynamicItemRsp): CommentList {
  const type = Posts.isMine(post) ? 1 : 0
  return new PagedList({
    keyOf: ({ id }) => id,
    load: byLastId(PAGE_LENGTH, (last_id) =>
      Net.dynamicCommentList({ id: post.id, type, last_id }).catch((error: unknown) => {
        Posts.forgetIfGone(post, error)
        throw error
      }),
    ),
  })
}

export async function removeComment(postId: number, list: CommentList, id: number): Promise<void> {
  await repeatIfLost(() => Net.dynamicCommentRemove({ id: postId, last_id: id }))
  list.remove(id)
  DynamicItemStatModel.changeComment(postId, -1)
  DynamicNotifyStatModel.update(id, NotifyState.REMOVED)
}
