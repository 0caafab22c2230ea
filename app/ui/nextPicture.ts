const waiting = new Set<() => void>()

/** A picture has come: the way to the server is free. */
export function pictureCame(): void {
  const all = [...waiting]
  waiting.clear()
  for (const go of all) go()
}

/** Calls once when the next picture has come. Returns how to stop waiting. */
export function afterNextPicture(go: () => void): () => void {
  waiting.add(go)
  return () => waiting.delete(go)
}
