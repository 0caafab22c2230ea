import { Toast } from '@/navigation/toast'
import type { PermissionKind } from '@/platform/permissions'
import { PermissionManager, PermissionRefused } from '../permissionManager'

const previews = {
  camera: '我们将申请您的相机权限以让您可以在视频通话时录制画面',
  microphone: '我们将申请您的麦克风权限以让您可以在视频通话时录制声音',
  voice: '我们将申请您的麦克风权限以让您可以在音频通话时录制声音',
}

/** Asks for the permissions that a new call needs. Fails without them; a missing device is no refusal. */
export async function requestForPlacing(isVideo: boolean): Promise<void> {
  if (isVideo) await PermissionManager.request('camera', { previewDesc: previews.camera })
  const previewDesc = isVideo ? previews.microphone : previews.voice
  await PermissionManager.request('microphone', { previewDesc })
}

/**
 * Asks for the permissions that a match may need. A user who refuses them can go on without. False if a call has closed
 * an explanation: the match is then given up.
 */
export async function requestForMatch(isVideo: boolean): Promise<boolean> {
  const wishes = isVideo ? (['camera', 'microphone'] as const) : (['microphone'] as const)
  for (const kind of wishes) {
    const previewDesc = isVideo ? previews[kind] : previews.voice
    try {
      await PermissionManager.request(kind, { previewDesc, showToSetting: false })
    } catch (error) {
      if (!(error instanceof PermissionRefused)) return false
    }
  }
  return true
}

/** Asks for one permission. If it was refused for good, offers to show how to allow it. */
async function requestWithHelp(kind: PermissionKind): Promise<void> {
  try {
    await PermissionManager.request(kind, { showToSetting: false })
  } catch (error) {
    if (!(error instanceof PermissionRefused) || error.state !== 'permanentlyDenied') return
    Toast.cancelAll() // the popup says the same, and would be covered
    await PermissionManager.requstToSetting(kind)
  }
}

/**
 * Asks for missing permissions before a call is answered, while `isWanted` is true. A refusal does not prevent the
 * answer.
 */
export async function requestForAnswer(isVideo: boolean, isWanted: () => boolean): Promise<void> {
  const kinds: PermissionKind[] = isVideo ? ['camera', 'microphone'] : ['microphone']
  const granted = await Promise.all(kinds.map(PermissionManager.check))
  const missing = kinds.filter((_, index) => !granted[index])
  if (missing.length > 0 && isWanted()) await PermissionManager.showCallAnswerPermissionTip()
  for (const kind of missing) {
    if (!isWanted()) return
    if (isVideo) await requestWithHelp(kind)
    else await PermissionManager.request(kind).catch(() => {})
  }
}

/** Tells the user why a device did not open. If its permission was refused, offers to show how to allow it. */
export async function explainClosed(kind: 'camera' | 'microphone'): Promise<void> {
  try {
    await PermissionManager.request(kind)
    Toast.show(`${kind === 'camera' ? '摄像头' : '麦克风'}未能打开,请检查设备后重试`)
  } catch (error) {
    if (!(error instanceof PermissionRefused)) throw error
  }
}
