/** Milliseconds without progress after which an upload is given up: the browser may not notice a dead connection. */
const PATIENCE = 30_000

/** Uploads a file to `address`. `onProgress` gets the share that has been sent, from 0 to 1. False if it fails. */
export function putFile(
  address: string,
  headers: Record<string, string>,
  file: Blob,
  onProgress: (share: number) => void,
  signal: AbortSignal,
): Promise<boolean> {
  // `fetch` does not report the progress of an upload.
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
