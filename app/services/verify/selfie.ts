import { Declined, ServerRefusal } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { unlessCancelled } from '@/navigation/whileLoading'
import { CameraPickerUtils } from '../media/cameraPickerUtils'
import { newAvatar } from '../mine/ownMedia'
import { OwnUploads } from '../mine/ownUpload'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { AuthenticationData, nowReviewing } from './authenticationData'

/** The selfie that the user has taken last, until the server has it. */
export const selfies = new OwnUploads({
  place: 'selfie',
  kind: 'PIC',
  scene: 'USER_AVATAR',
  async add(address) {
    await Net.realPersonIdentify(address).catch((error) => {
      // `Declined` drops the selfie, since the server would refuse it again at every start of the app.
      throw error instanceof ServerRefusal ? new Declined(error.reason) : error
    })
    nowReviewing('real_person', { resource: address })
    Toast.show('上传成功')
  },
  has: async (address) => (await AuthenticationData.ask()).real_person.resource === address,
})

/** Takes a selfie for the person check, in which it is compared with the avatar. */
export const takeSelfie = (): Promise<void> => take().catch(tellFailure)

async function take(): Promise<void> {
  // The selfie is compared with the avatar, so a new avatar has to arrive first.
  const [avatar] = newAvatar.list
  if (avatar && !(await unlessCancelled('头像上传中', () => newAvatar.retry(avatar)))) return
  const { sex = 0, original_avatar } = UserModel.userInfo ?? {}
  if (original_avatar === SystemConfig.getDefaultAvatarBySex(sex))
    return Toast.show('请先更换头像再开始认证哦', 'top')
  await Net.verifyTimeCheck({ type: 1 })
  if (Navigator.topName !== 'REAL_PERSON_AUTHENTICATION') return
  const selfie = await CameraPickerUtils.pickForRealPersonAuth()
  if (!selfie) return
  void selfies.replace(selfie)
}
