import type { UserFollowRuleData } from '@contract/records/user'
import type { RechargeRemindData } from '@contract/records/wallet'
import { Declined } from '@/core/net/failures'
import { Navigator } from '@/navigation/navigator'
import type { CameraParams, VideoParams } from '@/navigation/routeTable'
import { PermissionManager } from '../permissionManager'

const VIDEO_PREVIEW = '我们将申请您的相机权限以让您可以在视频确认时进行录制'
const PICTURE_PREVIEW = '我们将申请您的相机权限以让您可以在真人认证时进行拍照'

/** Opens the camera page. Undefined if the user leaves it. Fails without a permission that it needs. */
async function open(previewDesc: string, params: CameraParams): Promise<Blob | undefined> {
  await PermissionManager.request('camera', { previewDesc })
  if (params.takes === 'video') await PermissionManager.request('microphone')
  // On a slow line, two taps may get here at the same time.
  if (Navigator.topName === 'CAMERA') throw new Declined('the camera is already open')
  return (await Navigator.push('CAMERA', params)) as Blob | undefined
}

const record = (params: Omit<VideoParams, 'takes'>) => open(VIDEO_PREVIEW, { takes: 'video', ...params })

/** What the app uses the camera page for. */
export const CameraPickerUtils = {
  /** Takes a selfie, which is mirrored. */
  pickForRealPersonAuth: () => open(PICTURE_PREVIEW, { takes: 'picture' }),

  /** Makes a live check, and returns the portrait that was taken in it. */
  pickForLiveCheck: () => open(PICTURE_PREVIEW, { takes: 'portrait' }),

  pickForRechargeVideoSure: ({ tip, sure_tip }: RechargeRemindData) =>
    record({ lines: [tip, sure_tip], longest: 15 }),

  pickForRuleVideoSure: ({ content }: UserFollowRuleData) =>
    record({ lines: ['点击开始录制后开始朗读下面文字', content], longest: 60 }),
}
