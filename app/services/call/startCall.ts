import { CallCategory, MALE, VIDEO, VOICE } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Popup, type PopupCallbackListener } from '@/navigation/popup'
import { hasIntimacy } from '../chat/intimacyGate'
import { Net } from '../net'
import { PersonalUserInfoData } from '../personal/personalUserInfoData'
import { tellFailure } from '../tellFailure'
import { UserModel } from '../mine/userModel'
import { placeCall, type ShownPrice } from './placeCall'

/** The person to call, as the page or list shows them. */
interface Callee {
  userId: number
  avatar: string
  /** 3 for official accounts. */
  groupFlg?: number | null
  /** Coins a minute for a video call and for a voice call; 0 if unknown. */
  vidp: number
  voip: number
  /** Replaces a price on the screen that has risen. */
  correct(price: { vidp: number } | { voip: number }): void
}

const REWARD = '通过此按钮拨打有奖励'

/** Whether the call needs no intimacy and shows no price, as with official accounts. */
const isExempt = ({ groupFlg }: Callee) => SystemConfig.isAuditMode || UserModel.isServicePair(groupFlg)

/** The menu entry for a man. It shows the price, since he pays for the call. */
function callRow(callee: Callee, isVideo: boolean): PopupCallbackListener {
  const price = isVideo ? callee.vidp : callee.voip
  const isPriced = price > 0 && !isExempt(callee)
  const isFree = isVideo ? UserModel.haveFreeCallVideo : UserModel.haveFreeCallVoice
  const priceText = isFree ? '(免费体验)' : `(${price}金豆/分钟)`
  const shown = {
    coin: isPriced && !isFree ? price : 0,
    correct: (coin: number) => callee.correct(isVideo ? { vidp: coin } : { voip: coin }),
  }
  return {
    title: (isVideo ? '视频通话' : '语音通话') + (isPriced ? priceText : ''),
    callback: () => void place(callee, isVideo, shown),
  }
}

/** The menu entry for a woman: she invites the man to a call, and gets a reward for it. */
const invitationRow = (callee: Callee, isVideo: boolean): PopupCallbackListener => ({
  title: isVideo ? '邀请视频通话' : '邀请语音通话',
  subtitle: REWARD,
  callback: () => void place(callee, isVideo),
})

/** Requests the call. A man pays for it; a woman sends an invitation, and the callee pays if he accepts. */
function request(to_user_id: number, isVideo: boolean): Promise<CallInfo> {
  if (Global.sex !== MALE)
    return Net.callInvite({ to_user_id, call_type: isVideo ? VIDEO : VOICE, category: CallCategory.ORDINARY })
  return isVideo
    ? Net.callVideo({ to_user_id, category: CallCategory.ORDINARY })
    : Net.callVoice({ to_user_id })
}

async function place({ userId }: Callee, isVideo: boolean, shown?: ShownPrice): Promise<void> {
  const isPlaced = await placeCall(() => request(userId, isVideo), { isVideo, shown })
  if (isPlaced) PersonalUserInfoData.reset(userId)
}

/**
 * Lets the user choose between a video and a voice call, and places it. If the user and the callee are not close enough
 * yet, a popup says so.
 */
export async function startCall(callee: Callee, from?: 'chat'): Promise<void> {
  const { userId, avatar } = callee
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
  const row = Global.sex === MALE ? callRow : invitationRow
  void Popup.bottomPopup([
    { ...row(callee, true), icon: 'video' },
    { ...row(callee, false), icon: 'phone' },
    { title: '取消' },
  ])
}
