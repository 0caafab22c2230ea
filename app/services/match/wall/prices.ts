import type { AppoRspItem } from '@contract/records/match'
import { UserModel } from '../../mine/userModel'

/** What a call to somebody on the wall costs the signed-in user. */
export const priceText = ({ user_vidp }: Pick<AppoRspItem, 'user_vidp'>): string =>
  UserModel.haveFreeAppoCall ? '免费体验' : `${user_vidp}金豆/分钟`
