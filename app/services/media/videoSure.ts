import { Toast } from '@/navigation/toast'
import { uploadConfirmation } from './uploadConfirmation'

/** Records a video in which the user confirms something, and uploads it. Null if that fails: the user has been told. */
export async function recordVideoSure(pick: () => Promise<Blob | undefined>): Promise<string | null> {
  const video = await pick().catch(() => null)
  if (video) return uploadConfirmation(video, 'VIDEO')
  // Null means that the app may not use the camera or microphone. The user already knows why.
  if (video === undefined) Toast.show('录制失败', 'center')
  return null
}
