import { Toast } from '@/navigation/toast'
import { copyText } from '@/platform/clipboard'

/** Copies a text to the clipboard, and tells the user whether this has worked. */
export async function copy(text: string, place: 'center' | 'bottom' = 'bottom'): Promise<void> {
  try {
    await copyText(text)
    Toast.show('复制成功', place)
  } catch {
    Toast.show('复制失败', place)
  }
}
