import { CallCategory, MALE, VIDEO, VOICE } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { ReportEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { hasIntimacy } from '../chat/intimacyGate'
import { Net } from '../net'
import { PersonalUserInfoData } from '../personal/personalUserInfoData'
import { ReportManager } from '../main/reportManager'
import { tellFailure } from '../tellFailure'
import { UserModel } from '../mine/userModel'
import { placeCall } from './placeCall'

/** Whom to call, as pages and lists show him. */
interface Callee {
  userId: number
  avatar: string
  /** 3: official. */
  groupFlg?: number | null
  /** What a minute of video and of voice costs in coins; 0 when nothing is known. */
  vidp: number
  voip: number
}

const REWARD = '通过此按钮拨打有奖励'

/** Those who help, and those who are helped, call whom they like. */
const isExempt = ({ groupFlg }: Callee) => SystemConfig.isAuditMode || UserModel.isServicePair(groupFlg)

function priceText(callee: Callee, price: number, isFree: boolean): string {
  if (price === 0 || isExempt(callee)) return ''
  return isFree ? '(免费体验)' : `(${price}金豆/分钟)`
}

/** A man pays for it; others are rewarded for an invitation. */
function request(to_user_id: number, isVideo: boolean): Promise<CallInfo> {
  if (Global.sex !== MALE)
    return Net.callInvite({ to_user_id, call_type: isVideo ? VIDEO : VOICE, category: CallCategory.ORDINARY })
  return isVideo
    ? Net.callVideo({ to_user_id, category: CallCategory.ORDINARY })
    : Net.callVoice({ to_user_id })
}

async function place({ userId }: Callee, isVideo: boolean): Promise<void> {
  if (!(await placeCall(() => request(userId, isVideo), { isVideo }))) return
  if (Global.sex === MALE) ReportManager.report(isVideo ? ReportEnum.CHAT_VIDEO : ReportEnum.CHAT_VOICE)
  PersonalUserInfoData.reset(userId)
}

/** Lets the user choose how to call somebody, and calls him. A pair that is not close enough yet is told so. */
export async function startCall(callee: Callee, from?: 'chat'): Promise<void> {
  const { userId, avatar, vidp, voip } = callee
  const limit = SystemConfig.getPrivateVideoIntimacyLimit
  try {
    if (!isExempt(callee) && !(await hasIntimacy(userId, limit)))
      return void Popup.showRapidWarmingBS(
        { toUserId: userId, toAvatar: avatar, feature: '通话功能', limit },
        from,
      )
  } catch (error) {
    return tellFailure(error)
  }
  const isMale = Global.sex === MALE
  const video = isMale
    ? { title: `视频通话${priceText(callee, vidp, UserModel.haveFreeCallVideo)}` }
    : { title: '邀请视频通话', subtitle: REWARD }
  const voice = isMale
    ? { title: `语音通话${priceText(callee, voip, UserModel.haveFreeCallVoice)}` }
    : { title: '邀请语音通话', subtitle: REWARD }
  void Popup.bottomPopup([
    { ...video, icon: 'video', callback: () => void place(callee, true) },
    { ...voice, icon: 'phone', callback: () => void place(callee, false) },
    { title: '取消' },
  ])
}
