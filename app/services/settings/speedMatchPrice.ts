import { PASSED } from '@contract/codes'
import type { ChargeSettingItem } from '@contract/records/config'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { Held } from '@/core/held'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { AuthenticationData } from '../verify/authenticationData'
import { changeSetting } from './ownSettings'

/** The prices that users may choose from. */
const ChargeSettingData = new Held(Net.chargeSetting)

/** Lets the user choose a price. Undefined if it does not change, as after a tap on a locked one. */
export async function choosePrice(
  title: string,
  items: ChargeSettingItem[],
  { charm, current }: { charm: number; current: number },
): Promise<number | undefined> {
  const isLocked = ({ charm_limit }: ChargeSettingItem) => charm < charm_limit
  const options = items.map((item) => `${item.key} 金豆/分钟${isLocked(item) ? `(${item.level}级开通)` : ''}`)
  const held = items.findLastIndex(({ key }) => key === current)
  const chosen = items[(await Popup.showInfoPicker({ title, options }, Math.max(held, 0))) ?? -1]
  if (!chosen || chosen.key === current) return undefined
  if (!isLocked(chosen)) return chosen.key
  Toast.show(`魅力等级达到${chosen.level}级才能设置哦~`, 'bottom')
  return undefined
}

/** Lets the user set the price of calls from the wall of videos, per minute. */
export async function setSpeedMatchPrice(): Promise<void> {
  try {
    const checks = await AuthenticationData.get()
    if (checks.real_person.status !== PASSED) return void Popup.showRealPersonAuthRequiredPopup()
    if (checks.real_name.status !== PASSED) return void Popup.showRealNameAuthRequiredPopup(true)
    const { appo } = await ChargeSettingData.get()
    const { userInfo, userAccountOther } = UserModel
    const standing = { charm: userAccountOther?.charm ?? 0, current: userInfo?.appovidp ?? 0 }
    const price = await choosePrice(`速配${SystemConfig.GJ}`, appo, standing)
    if (price !== undefined) await changeSetting('appovidp', price)
  } catch (error) {
    tellFailure(error)
  }
}
