import { Toast } from '@/navigation/toast'
import type { PermissionKind } from '@/platform/permissions'
import { PermissionManager, PermissionRefused } from '../permissionManager'

const previews = {
  camera: '我们将申请您的相机权限以让您可以在视频通话时录制画面',
  microphone: '我们将申请您的麦克风权限以让您可以在视频通话时录制声音',
  voice: '我们将申请您的麦克风权限以让您可以在音频通话时录制声音',
}

/** Asks for what a call needs before it is placed. Fails with `PermissionRefused`; a missing device is no refusal. */
export async function requestForPlacing(isVideo: boolean): Promise<void> {
  if (isVideo) await PermissionManager.request('camera', { previewDesc: previews.camera })
  const previewDesc = isVideo ? previews.microphone : previews.voice
  await PermissionManager.request('microphone', { previewDesc })
}

/** Asks for what a match may need. Whoever refuses it goes on without. */
export async function requestForMatch(isVideo: boolean): Promise<void> {
  const wishes = isVideo ? (['camera', 'microphone'] as const) : (['microphone'] as const)
  for (const kind of wishes) {
    const previewDesc = isVideo ? previews[kind] : previews.voice
    await PermissionManager.request(kind, { previewDesc, showToSetting: false }).catch(() => {})
  }
}

/** Asks for one device. Whoever refused it for good is shown how to allow it. */
async function requestWithHelp(kind: PermissionKind): Promise<void> {
  try {
    await PermissionManager.request(kind, { showToSetting: false })
  } catch (error) {
    if (!(error instanceof PermissionRefused) || error.state !== 'permanentlyDenied') return
    Toast.cancelAll() // the question says it too, and would lie under it
    await PermissionManager.requstToSetting(kind)
  }
}

/** Asks for what is missing before a call is answered. Nothing of it stops the answer; `isWanted` may. */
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

/** A device did not open: tells why. Whoever has refused it is shown how to allow it. */
export async function explainClosed(kind: 'camera' | 'microphone'): Promise<void> {
  try {
    await PermissionManager.request(kind)
    Toast.show(`${kind === 'camera' ? '摄像头' : '麦克风'}未能打开,请检查设备后重试`)
  } catch (error) {
    if (!(error instanceof PermissionRefused)) throw error
  }
}
