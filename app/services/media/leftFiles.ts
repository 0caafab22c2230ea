import { reaction } from 'mobx'
import { Global } from '@/core/global'
import { KeptFile } from '@/core/keptFile'
import { Navigator } from '@/navigation/navigator'

/**
 * Passes to `take` each file that a closed window has left under `place`. That is done when the main frame opens: by
 * then the app knows the address of the file storage.
 */
export function takeLeftFiles<T>(place: string, take: (record: T, kept: KeptFile<T>) => void): void {
  const look = async () => {
    const { session } = Global
    const left = await KeptFile.left<T>(place)
    if (session === Global.session) for (const [kept, record] of left) take(record, kept)
  }
  reaction(
    () => Navigator.isOpen('ROOT'),
    (isOpen) => isOpen && void look(),
    { fireImmediately: true },
  )
}
