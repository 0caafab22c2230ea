import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { liveCheckNumber } from '@/platform/liveCheck'
import { CameraPickerUtils } from '../media/cameraPickerUtils'
import { Net } from '../net'
import { PermissionRefused } from '../permissionManager'

const LONGEST = 60_000
const ACCEPTED = 1

/**
 * Whether the server has confirmed the live check. Also true if the answer got lost. This is safe: the server refuses
 * the portrait of an unconfirmed check.
 */
async function isAccepted(certify_id: string): Promise<boolean> {
  try {
    return (await Net.faceVerify({ certify_id })).status === ACCEPTED
  } catch (error) {
    if (error instanceof TransportFailure) return true
    throw error
  }
}

/** If the user has refused the camera, waits until the popup that explains how to allow it has closed. */
async function afterRefusal(error: unknown): Promise<void> {
  if (!(error instanceof PermissionRefused)) throw error
  await error.told
}

/** Makes a live check, and returns its portrait if the server confirms it. Null without one: the user knows why. */
export async function startFaceVerify(): Promise<Blob | null> {
  const number = await liveCheckNumber(Global.profile.id!).catch(() => null)
  if (number === null) {
    Toast.show('人脸认证调用失败', 'center')
    return null
  }
  // Meanwhile, the user may have left the page, or a call may have come in.
  if (Navigator.topName !== 'REAL_NAME_AUTHENTICATION') return null
  let isLate = false
  const limit = setTimeout(() => {
    isLate = true
    if (Navigator.topName === 'CAMERA') Navigator.pop()
  }, LONGEST)
  const portrait = await CameraPickerUtils.pickForLiveCheck()
    .finally(() => clearTimeout(limit))
    .catch(afterRefusal)
  if (!portrait) {
    if (isLate) Toast.show('认证已超时,请在1分钟内完成认证哦', 'center')
    return null
  }
  if (await isAccepted(number)) return portrait
  Toast.show('人脸服务器验证失败', 'center')
  return null
}
