import { Door } from '@/navigation/door'
import { present } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { tellFailure } from '@/services/tellFailure'

const popup = new Door(() => import('./DeletePopup'))

/** Asks whether something is to be deleted, and deletes it. */
export const askToDelete = (question: string, remove: () => Promise<void>) =>
  present(popup, { question, remove })

/** Removes something and says so. If that fails, tells the user why, and resolves with false. */
export async function removeNow(remove: () => Promise<void>): Promise<boolean> {
  try {
    await remove()
    Toast.show('已删除', 'bottom')
    return true
  } catch (error) {
    tellFailure(error)
    return false
  }
}
