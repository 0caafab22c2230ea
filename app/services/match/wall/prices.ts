import { WallPriceModel } from '../../chat/peerModels'
import { UserModel } from '../../mine/userModel'

/** What a call to somebody on the wall costs the signed-in user. */
export const priceText = (userId: number): string =>
  UserModel.haveFreeAppoCall ? '免费体验' : `${WallPriceModel.get(userId)}金豆/分钟`

/** The same for whoever places that call. */
export const shownPrice = (userId: number) => ({
  coin: UserModel.haveFreeAppoCall ? 0 : WallPriceModel.get(userId),
  correct: (coin: number) => WallPriceModel.set(userId, coin),
})
