import { WallPriceModel } from '../../chat/peerModels'
import { UserModel } from '../../mine/userModel'

/** The text for the price of a call to a woman on the wall. */
export const priceText = (userId: number): string =>
  UserModel.haveFreeAppoCall ? '免费体验' : `${WallPriceModel.get(userId)}金豆/分钟`

/** The price that `priceText` shows, for `placeCall`, which corrects it if the call costs more. */
export const shownPrice = (userId: number) => ({
  coin: UserModel.haveFreeAppoCall ? 0 : WallPriceModel.get(userId),
  correct: (coin: number) => WallPriceModel.set(userId, coin),
})
