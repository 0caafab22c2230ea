import type { GiftItem } from '@contract/records/gifts'
import { wait } from '@/core/wait'
import { COSManager } from '../media/cosManager'

const PAUSE = 50
/** Milliseconds before the first file is fetched, so that the pictures of the first screens load first. */
const HEAD_START = 4000

const known = new Set<string>()
/** Fetches the pictures and animations of the gifts into the browser's cache, so that they show immediately later. */
export async function fetchAhead(gifts: readonly GiftItem[]): Promise<void> {
  const files = new Set(gifts.flatMap(({ icon, animation }) => [icon, animation]))
  const missing = [...files].filter((file) => file !== '' && !known.has(file))
  if (missing.length > 0) await wait(HEAD_START)
  for (const file of missing) {
    known.add(file)
    // A file that fails now is fetched when the gift is shown.
    fetch(COSManager.cosAuth(file), { priority: 'low' }).then(
      (reply) => reply.blob(),
      () => known.delete(file),
    )
    await wait(PAUSE)
  }
}
