import { EventManager } from '@/core/events'
import { Declined } from '@/core/net/failures'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { type PermissionKind, type PermissionState, permissions } from '@/platform/permissions'

interface PermissionText {
  title: string
  hint: string
  deny: string
}

const texts: Record<PermissionKind, PermissionText> = {
  microphone: {
    title: '无法使用录音',
    hint: '请在设置中允许应用使用麦克风',
    deny: '录音需要同意使用您的麦克风权限噢',
  },
  camera: {
    title: '无法使用相机',
    hint: '请在设置中允许应用使用相机',
    deny: '视频需要同意使用您的相机权限噢',
  },
  photos: {
    title: '无法使用相册',
    hint: '请在设置中允许应用使用相册',
    deny: '需要同意使用您的相册权限才能上传相片噢',
  },
  location: {
    title: '无法获取位置',
    hint: '请在设置中允许应用使用位置权限(需要确保手机定位服务已启用哦)',
    deny: '允许位置权限可以让我们基于地理位置更好地为您推荐用户',
  },
  notification: {
    title: '无法获取通知权限',
    hint: '请在设置中允许应用使用通知权限',
    deny: '允许通知权限可以让我们将聊天消息及时地通知到您',
  },
}

const CALL_TIP =
  '     通话需要您的摄像头权限或者麦克风权限(即使您拒绝,依然可以继续通话,但是对方无法看到您的画面或者听到您的声音,建议允许所需权限提高双方通话体验哦~)'

/** A permission was refused. The user is told what it is needed for. */
export class PermissionRefused extends Declined {
  constructor(
    readonly state: PermissionState,
    /** Resolves when no popup about the refusal is open any more. */
    readonly told: Promise<void>,
  ) {
    super(state)
  }
}

interface PermissionRequest {
  /** A text that is shown before the device asks, to explain the request. */
  previewDesc?: string
  /**
   * Whether a popup offers help after a refusal; true by default. If false, a toast says what the permission is for.
   */
  showToSetting?: boolean
}

/** The one place where the app asks the device for a permission. */
export const PermissionManager = {
  check: async (kind: PermissionKind): Promise<boolean> => (await permissions.status(kind)) === 'granted',

  /**
   * Asks for a permission, unless the app already has it. Fails with `PermissionRefused` if the user refuses, and with
   * another `Declined` if a call has closed the explanation: what the user had begun is then given up.
   */
  async request(
    kind: PermissionKind,
    { previewDesc, showToSetting = true }: PermissionRequest = {},
  ): Promise<void> {
    if (await PermissionManager.check(kind)) return
    if (previewDesc && !(await Popup.showPermissionTip(previewDesc))) throw new Declined('explanation closed')
    const state = await permissions.request(kind)
    if (state === 'granted') return
    if (kind === 'location') EventManager.emit('REQ_LOC_PERMISSION_FAIL')
    let told = Promise.resolve()
    if (showToSetting) told = PermissionManager.requstToSetting(kind)
    else Toast.show(texts[kind].deny, 'center')
    throw new PermissionRefused(state, told)
  },

  /** Offers to show how a refused permission can be allowed. */
  async requstToSetting(kind: PermissionKind): Promise<void> {
    const { title, hint, deny } = texts[kind]
    if (await Popup.showPermissionSetting(title, hint)) EventManager.emit('WAIT_FOR_PERMISSION')
    else Toast.show(deny, 'center')
  },

  /** Lets the user change a permission: the device asks again, or, if it cannot, a popup shows where to change it. */
  async manage(kind: PermissionKind): Promise<void> {
    const canAsk = (await permissions.status(kind)) === 'denied'
    if (!canAsk) return void Popup.showPermissionHelp()
    const state = await permissions.request(kind)
    Toast.show(state === 'granted' ? '已开启' : texts[kind].deny, 'center')
  },

  showCallAnswerPermissionTip: () => Popup.showPermissionTip(CALL_TIP),
}
