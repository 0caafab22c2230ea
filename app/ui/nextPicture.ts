import { COSManager } from '@/services/media/cosManager'

const waiting = new Set<() => void>()

/** To be called when a picture has loaded. If it came from the file storage, failed pictures are loaded again. */
export function pictureCame({ src }: HTMLImageElement): void {
  if (waiting.size === 0 || !COSManager.isStored(src)) return
  const all = [...waiting]
  waiting.clear()
  for (const go of all) go()
}

/** Calls `go` once, when the next picture has loaded from the file storage. Returns a function that cancels this. */
export function afterNextPicture(go: () => void): () => void {
  waiting.add(go)
  return () => waiting.delete(go)
}
