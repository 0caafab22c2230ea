/** Saves a file in the downloads of the device. */
export function downloadFile(file: File): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  // The browser may only begin to read the file later, so its address stays valid for a minute.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** `unavailable`: the browser cannot share files, or refuses this one. */
type ShareOutcome = 'shared' | 'dismissed' | 'unavailable'

/** Lets the user send a file to another app of the device. Browsers allow this only right after a tap. */
export async function shareFile(file: File, title: string): Promise<ShareOutcome> {
  const content = { files: [file], title }
  if (!navigator.canShare?.(content)) return 'unavailable'
  try {
    await navigator.share(content)
    return 'shared'
  } catch (error) {
    const { name } = error as DOMException
    if (name === 'AbortError') return 'dismissed'
    // Some browsers refuse a file although `canShare` has accepted it.
    if (name === 'NotAllowedError') return 'unavailable'
    throw error
  }
}
