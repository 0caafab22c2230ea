import { endpoint } from '../endpoint'
import { NearReq, NearRsp, RecommendReq, RecommendRsp } from '../records/discovery'

// The lists of people on the home tab. The app loads this file before its first screen: keep it short.
export const recommendList = endpoint('/user_recommend', RecommendReq, RecommendRsp)
export const nearList = endpoint('/user_recommend/near', NearReq, NearRsp)
