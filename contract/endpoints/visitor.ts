/*
 * Describes an activation report without request or reply fields, and the two lists that visitors
 * can load.
 */
import { endpoint, nothing } from '../endpoint'
import { BannerReq, BannerRsp } from '../records/config'
import { RecommendReq, RecommendRsp } from '../records/discovery'

// The requests of visitors, who have not signed in.
export const reportActivation = endpoint('/system/report_activation', nothing, nothing, {
  header: 'activation',
  once: true,
})
/**
 * `type` is required here: 0 asks for recommended people, 1 for new users.
 */
export const touristRecommendList = endpoint('/tourist/recommend', RecommendReq, RecommendRsp)
export const touristBanner = endpoint('/tourist/banner', BannerReq, BannerRsp)
