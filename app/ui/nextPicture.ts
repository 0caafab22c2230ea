import { COSManager } from '@/services/media/cosManager'

const waiting = new Set<() => void>()

/** A picture has come. One from the store of pictures shows that the way there is free. */
export function pictureCame({ src }: HTMLImageElement): void {
  if (waiting.size === 0 || !COSManager.isStored(src)) return
  const all = [...waiting]
  waiting.clear()
  for (const go of all) go()
}

/** Calls once when the next picture has come. Returns how to stop waiting. */
export function afterNextPicture(go: () => void): () => void {
  waiting.add(go)
  return () => waiting.delete(go)
}
