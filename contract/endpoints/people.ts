/*
 * Declares the calls for finding people and for follows, blocks and guards. Most relation lists
 * share one request and one response record, so a change to either reaches several screens.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { IdReq, PageReq, UserIdReq } from '../records/common'
import { RecentVisitRsp, UserSimpleListRsp } from '../records/discovery'
import { AppoReq, AppoRsp } from '../records/match'
import { SearchUserReq, SearchUserRsp } from '../records/otherUser'
import { NotifyUnreadRsp, UserStatisticInfo } from '../records/user'

// Discovery and relations.
export const appoList = endpoint('/user_recommend/appo_v2', AppoReq, AppoRsp)
export const recentVisit = endpoint('/user_recommend/recent_visit', PageReq, RecentVisitRsp)
export const searchUser = endpoint('/user_recommend/search_user', SearchUserReq, SearchUserRsp)
export const closeVideoPopup = endpoint('/user_recommend/close_video_popup', nothing, raw, { once: true })
export const closeWiringPopup = endpoint('/user_recommend/close_wiring_popup', nothing, raw, { once: true })
/**
 * Answers with the user's statistics, so follow counts can be updated at once; `black` returns
 * only a `raw` answer.
 */
export const follow = endpoint('/interact/follow', UserIdReq, UserStatisticInfo)
export const black = endpoint('/interact/black', UserIdReq, raw)
export const followList = endpoint('/interact/follow_list', PageReq, UserSimpleListRsp)
export const followMineList = endpoint('/interact/follow_mine_list', PageReq, UserSimpleListRsp)
export const mutualFollowList = endpoint('/interact/mutual_follow_list', PageReq, UserSimpleListRsp)
export const blackList = endpoint('/interact/black_list', PageReq, UserSimpleListRsp)
/**
 * Takes an `IdReq` where the neighbouring lists take a `PageReq`, so code that loads further pages
 * does not fit it, although the response record is the same.
 */
export const guardRank = endpoint('/interact/guard_rank', IdReq, UserSimpleListRsp)
export const notifyUnread = endpoint('/interact/notify_unread', nothing, NotifyUnreadRsp)
