import type { ExchangeItem } from '@contract/records/earnings'
import { SystemConfig } from '@/core/systemConfig'
import { formatReal } from '@/core/text'
import { Door } from '@/navigation/door'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { present } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { COINS, feeOf, isOccupied, obstacleTo } from '@/services/earnings/exchange'
import { UserModel } from '@/services/mine/userModel'

const coinPopup = new Door(() => import('./ExchangeCoinPopup'))

/** Opens the next step for the chosen option, or tells the user what prevents it. */
export function chooseOption(item: ExchangeItem): void {
  const balance = UserModel.score
  if (balance === null || isOccupied()) return
  const rate = SystemConfig.getExchangeServiceBase
  switch (obstacleTo(item, { balance, rate, user: UserModel.userInfo })) {
    case 'score':
      return Toast.show('积分不足', 'bottom')
    case 'fee':
      return Toast.show(`需要手续费${formatReal(feeOf(item.score, rate))}积分, 暂时不足哦~`, 'bottom')
    case 'phone':
      return Toast.show('请先去我的认证中心绑定手机号')
    case 'identity':
      return void Popup.showRealNameAuthRequiredPopup(true)
  }
  if (item.type === COINS) void present(coinPopup, { item })
  else void Navigator.push('EXCHANGE_APPLY', item)
}
