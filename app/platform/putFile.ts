/** Nothing moves for so long: the line is dead, whatever the browser believes. */
const PATIENCE = 30_000

/** Puts a file at an address and tells on the way how much of it has gone, from 0 to 1. False without a good answer. */
export function putFile(
  address: string,
  headers: Record<string, string>,
  file: Blob,
  onProgress: (share: number) => void,
  signal: AbortSignal,
): Promise<boolean> {
  // `fetch` does not tell how far it is.
  const request = new XMLHttpRequest()
  const stop = () => request.abort()
  let timer = 0
  const wait = () => {
    clearTimeout(timer)
    timer = window.setTimeout(stop, PATIENCE)
  }
  signal.addEventListener('abort', stop)
  request.open('PUT', address)
  for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
  request.upload.addEventListener('progress', ({ loaded, total }) => {
    wait()
    onProgress(loaded / total)
  })
  return new Promise((resolve) => {
    request.addEventListener('loadend', () => {
      clearTimeout(timer)
      signal.removeEventListener('abort', stop)
      resolve(request.status === 200)
    })
    wait()
    request.send(file)
  })
}
