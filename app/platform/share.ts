/** Puts a file among the downloads of the device. */
export function downloadFile(file: File): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  // The browser may not have begun to read it yet.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/**
 * Offers a file to the other apps of the device. Has to run inside a tap. False where the browser shares no such files;
 * a user who closes the choice has had his way.
 */
export async function shareFile(file: File, title: string): Promise<boolean> {
  const content = { files: [file], title }
  if (!navigator.canShare?.(content)) return false
  try {
    await navigator.share(content)
  } catch (error) {
    if ((error as DOMException).name !== 'AbortError') throw error
  }
  return true
}
