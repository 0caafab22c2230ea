import { Toast } from '@/navigation/toast'
import { uploadConfirmation } from './uploadConfirmation'

/** Records a confirmation and stores it. Nothing when that fails: the user has been told. */
export async function recordVideoSure(pick: () => Promise<Blob | undefined>): Promise<string | null> {
  const video = await pick().catch(() => null)
  if (video) return uploadConfirmation(video, 'VIDEO')
  // Whoever refuses the camera has been told so already.
  if (video === undefined) Toast.show('录制失败', 'center')
  return null
}
