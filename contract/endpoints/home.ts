import { endpoint } from '../endpoint'
import { NearReq, NearRsp, RecommendReq, RecommendRsp } from '../records/discovery'

// The lists of people on the home tab. What is declared here comes with the app's first code.
export const recommendList = endpoint('/user_recommend', RecommendReq, RecommendRsp)
export const nearList = endpoint('/user_recommend/near', NearReq, NearRsp)
