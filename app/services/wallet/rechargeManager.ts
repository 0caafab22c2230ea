import { RefusalCode } from '@contract/codes'
import type { RechargeBuyRsp } from '@contract/records/wallet'
import type { RechargeType, RechargeWay, RechargeWayEnum } from '@/core/enums'
import { ServerRefusal } from '@/core/net/failures'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { unlessCancelled } from '@/navigation/whileLoading'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { confirmRecharge } from './rechargeConfirm'
import { RechargeData } from './rechargeData'
import { pay, settlePayment } from './payment'
import { RechargePrivacyModel } from './rechargePrivacyModel'

interface Purchase {
  /** The id of the coin pack; 0 for the membership. */
  id: number
  type: RechargeType
  /** Where the purchase was started. */
  way: RechargeWayEnum
}

const channelCodes: Record<RechargeWay, number> = { WX: 1, ALI: 2 }

const requests: Record<RechargeType, (id: number, type: number) => Promise<RechargeBuyRsp>> = {
  NORMAL_RECHARGE: (id, type) => Net.rechargeBuy({ id, type }),
  FIRST_RECHARGE: (id, type) => Net.rechargeFirstBuy({ id, type }),
  VP_RECHARGE: (_, type) => Net.buyVP({ type }),
}

/** Places the order. Null when the server wants a confirmation first. */
async function place({ id, type }: Purchase, channel: RechargeWay): Promise<RechargeBuyRsp | null> {
  try {
    return await unlessCancelled('正在下单...', () => requests[type](id, channelCodes[channel]))
  } catch (error) {
    if (error instanceof ServerRefusal && error.code === RefusalCode.CONFIRM_FIRST) return null
    throw error
  }
}

/** The order's number at the payment provider. WeChat Pay and Alipay have it in different fields. */
const tradeOf = ({ pay_info }: RechargeBuyRsp): string =>
  pay_info.prepayid ?? new URLSearchParams(pay_info.body).get('trade_no') ?? ''

async function agree(): Promise<boolean> {
  if (!RechargePrivacyModel.isAgreePrivacy)
    RechargePrivacyModel.isAgreePrivacy = await Popup.showAgreemengBS('RECHARGE')
  return RechargePrivacyModel.isAgreePrivacy
}

async function buy(purchase: Purchase): Promise<boolean> {
  // The last order may have been paid, although no answer said so.
  if (await unlessCancelled('正在确认支付结果...', () => settlePayment({ isGivenUp: true }))) {
    Toast.show('上一笔订单已支付成功', 'center')
    return true
  }
  if (!(await agree())) return false
  const channel = await Popup.showVPRechargeBS()
  if (!channel) return false
  for (;;) {
    const order = await place(purchase, channel)
    if (order) {
      RechargeData.curRechargeWay = purchase.way
      return pay(tradeOf(order), channel)
    }
    if (!(await confirmRecharge())) return false
  }
}

/** Gives up a purchase that a call has covered, since the user starts another one. False if there is none. */
function dropCovered(): boolean {
  const covered = layers.coveredPurchase
  for (const layer of covered) layers.close(layer, false)
  return covered.length > 0
}

let running: Promise<boolean> | null = null

async function run(purchase: Purchase, before: Promise<boolean> | null): Promise<boolean> {
  try {
    return (await before) || (await buy(purchase))
  } catch (error) {
    tellFailure(error)
    return false
  }
}

export const RechargeManager = {
  /** Runs a purchase, from the first tap to the payment. True if it is paid. Only one can run at a time. */
  async recharge(purchase: Purchase): Promise<boolean> {
    if (running && !dropCovered()) return false
    const own = (running = run(purchase, running))
    const isPaid = await own
    if (running === own) running = null
    return isPaid
  },
}
