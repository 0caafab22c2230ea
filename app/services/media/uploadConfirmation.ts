import { isTold } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { unlessCancelled } from '@/navigation/whileLoading'
import { upload } from './upload'

const kinds = {
  VOICE: { scene: 'USER_VOICE', desc: '音频上传中' },
  VIDEO: { scene: 'USER_VIDEO', desc: '视频上传中' },
} as const

/** Uploads a recording in which the user confirms something. Null if that fails or is cancelled: the user knows. */
export async function uploadConfirmation(file: Blob, kind: keyof typeof kinds): Promise<string | null> {
  const { scene, desc } = kinds[kind]
  try {
    const address = await unlessCancelled(desc, () => upload(file, kind, scene))
    Toast.show('上传成功', 'center')
    return address
  } catch (error) {
    if (!isTold(error)) Toast.show('上传失败', 'center')
    return null
  }
}
