import { COSManager } from '@/services/media/cosManager'

const waiting = new Set<() => void>()

/** A picture has loaded. If it came from the file storage, the storage can be reached, so failed pictures try again. */
export function pictureCame({ src }: HTMLImageElement): void {
  if (waiting.size === 0 || !COSManager.isStored(src)) return
  const all = [...waiting]
  waiting.clear()
  for (const go of all) go()
}

/** Calls `go` once, when the next picture has loaded from the file storage. Returns how to stop waiting. */
export function afterNextPicture(go: () => void): () => void {
  waiting.add(go)
  return () => waiting.delete(go)
}
