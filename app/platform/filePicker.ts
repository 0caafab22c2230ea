/** Lets the user choose files. Phones offer their camera there too. Empty when he leaves without a choice. */
export function pickFiles(kind: 'image' | 'video', most: number): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = `${kind}/*`
  input.multiple = most > 1
  return new Promise((resolve) => {
    input.addEventListener('cancel', () => resolve([]))
    input.addEventListener('change', () => resolve([...(input.files ?? [])].slice(0, most)))
    input.click()
  })
}
