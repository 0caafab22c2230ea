/*
 * Declares the calls for posts, comments and subjects. Both post lists share a response, as do
 * both subject lists, while single items have records of their own. Publishing and removing a post
 * answer with the user's statistics.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { IdReq, MapRsp, PageReq } from '../records/common'
import {
  DynamicCommentListItem,
  DynamicCommentListRsp,
  DynamicCommentReq,
  DynamicItemRsp,
  DynamicListReq,
  DynamicListRsp,
  DynamicReleaseReq,
  SubjectItemRsp,
  SubjectListRsp,
} from '../records/feed'
import { IMChatDialogInfoReq } from '../records/im'
import { UserStatisticInfo } from '../records/user'

// The social feed.
export const dynamicList = endpoint('/dynamic/list', DynamicListReq, DynamicListRsp)
export const dynamicNearList = endpoint('/dynamic/near_list', PageReq, DynamicListRsp)
export const dynamicInfo = endpoint('/dynamic/info', IdReq, DynamicItemRsp)
export const dynamicRelease = endpoint('/dynamic/release', DynamicReleaseReq, UserStatisticInfo, {
  once: true,
})
/**
 * The answer has the same record as `userStatisticInfo` in the account calls, so the counts can be
 * refreshed from it without another request.
 */
export const dynamicRemove = endpoint('/dynamic/remove', IdReq, UserStatisticInfo)
/**
 * A repeat is not harmless here: the same call sets and clears the like, so sending it twice ends
 * where it began.
 */
export const dynamicPraise = endpoint('/dynamic/praise', IdReq, raw, { once: true }) // likes, or takes the like back
export const dynamicComment = endpoint('/dynamic/comment', DynamicCommentReq, DynamicCommentListItem, {
  once: true,
})
export const dynamicCommentList = endpoint('/dynamic/comment_list', IdReq, DynamicCommentListRsp)
export const dynamicCommentRemove = endpoint('/dynamic/remove_reply', IdReq, raw)
// Here, `to_user_ids` are the ids of comments.
export const getDynamicNotifyStatus = endpoint('/dynamic/get_notify_status', IMChatDialogInfoReq, MapRsp)
export const getHotSubject = endpoint('/dynamic/get_hot_subject', nothing, SubjectListRsp)
export const getReleaseSubject = endpoint('/dynamic/get_subject', nothing, SubjectListRsp)
export const subjectInfo = endpoint('/dynamic/get_subject_info', IdReq, SubjectItemRsp)
