import { reaction } from 'mobx'
import { Global } from '@/core/global'
import { KeptFile } from '@/core/keptFile'
import { Navigator } from '@/navigation/navigator'

/**
 * Hands over what earlier windows have left in a place, once the main frame is open: from then on the app knows where
 * files go.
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
