import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { liveCheckNumber } from '@/platform/liveCheck'
import { CameraPickerUtils } from '../media/cameraPickerUtils'
import { Net } from '../net'

const LONGEST = 60_000
const ACCEPTED = 1

/** The portrait of a live check that the server has confirmed. Null without one: the user has been told why. */
export async function startFaceVerify(): Promise<Blob | null> {
  const number = await liveCheckNumber(Global.profile.id!).catch(() => null)
  if (number === null) {
    Toast.show('人脸认证调用失败', 'center')
    return null
  }
  let isLate = false
  const limit = setTimeout(() => {
    isLate = true
    if (Navigator.topName === 'CAMERA') Navigator.pop()
  }, LONGEST)
  const portrait = await CameraPickerUtils.pickForLiveCheck().finally(() => clearTimeout(limit))
  if (!portrait) {
    if (isLate) Toast.show('认证已超时,请在1分钟内完成认证哦', 'center')
    return null
  }
  const { status } = await Net.faceVerify({ certify_id: number })
  if (status === ACCEPTED) return portrait
  Toast.show('人脸服务器验证失败', 'center')
  return null
}
