import type { UserFollowRuleData } from '@contract/records/user'
import type { RechargeRemindData } from '@contract/records/wallet'
import { Navigator } from '@/navigation/navigator'
import type { CameraParams } from '@/navigation/routeTable'
import { PermissionManager } from '../permissionManager'

const PREVIEW = '我们将申请您的相机权限以让您可以在视频确认时进行录制'

/** Opens the camera page. Nothing when the user leaves it; fails when he does not allow the camera. */
async function record(params: CameraParams): Promise<Blob | undefined> {
  await PermissionManager.request('camera', { previewDesc: PREVIEW })
  await PermissionManager.request('microphone')
  return (await Navigator.push('CAMERA', params)) as Blob | undefined
}

/** The fixed ways of recording with the camera. */
export const CameraPickerUtils = {
  pickForRechargeVideoSure: ({ tip, sure_tip }: RechargeRemindData) =>
    record({ lines: [tip, sure_tip], longest: 15 }),

  pickForRuleVideoSure: ({ content }: UserFollowRuleData) =>
    record({ lines: ['点击开始录制后开始朗读下面文字', content], longest: 60 }),
}
