export type PermissionKind = 'camera' | 'microphone' | 'location' | 'notification' | 'photos'
export type PermissionState = 'granted' | 'denied' | 'permanentlyDenied'

const names = {
  camera: 'camera',
  microphone: 'microphone',
  location: 'geolocation',
  notification: 'notifications',
}

/** Allowed in this window. Some browsers go on saying that they would ask, or do not tell. */
const allowed = new Set<PermissionKind>()

/** What the device has been told so far. Asks nobody. */
async function status(kind: PermissionKind): Promise<PermissionState> {
  if (kind === 'photos') return 'granted' // a browser lets the user pick single pictures
  if (kind === 'notification' && !('Notification' in window)) return 'permanentlyDenied'
  const query = navigator.permissions?.query({ name: names[kind] as PermissionName })
  const state = (await query?.catch(() => null))?.state
  if (state === 'denied') return 'permanentlyDenied'
  return state === 'granted' || allowed.has(kind) ? 'granted' : 'denied'
}

async function openMedia(constraints: MediaStreamConstraints): Promise<boolean> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints)
    for (const track of stream.getTracks()) track.stop()
    return true
  } catch (error) {
    // A missing or busy device was not refused: whoever needs it goes on without.
    return (error as DOMException).name !== 'NotAllowedError'
  }
}

/** Tells when the user changes his mind in the settings of the browser. Returns how to stop listening. */
function onChange(kind: keyof typeof names, listener: () => void): () => void {
  const ended = new AbortController()
  navigator.permissions?.query({ name: names[kind] as PermissionName }).then(
    (status) => status.addEventListener('change', listener, { signal: ended.signal }),
    () => {}, // this browser does not tell
  )
  return () => ended.abort()
}

/** A first position may take long; the user's answer comes before it. */
async function askPlace(): Promise<boolean> {
  let stop = () => {}
  const answer = new Promise<boolean>((resolve) => {
    stop = onChange('location', async () => resolve((await status('location')) === 'granted'))
    navigator.geolocation.getCurrentPosition(
      () => resolve(true),
      ({ code, PERMISSION_DENIED }) => resolve(code !== PERMISSION_DENIED),
    )
  })
  return answer.finally(stop)
}

const prompts: Record<PermissionKind, () => Promise<boolean>> = {
  camera: () => openMedia({ video: true }),
  microphone: () => openMedia({ audio: true }),
  location: askPlace,
  notification: async () =>
    'Notification' in window && (await Notification.requestPermission()) === 'granted',
  photos: async () => true,
}

/** Asks the user, or answers at once what he decided earlier. */
async function request(kind: PermissionKind): Promise<PermissionState> {
  if (await prompts[kind]()) {
    allowed.add(kind)
    return 'granted'
  }
  allowed.delete(kind)
  return (await status(kind)) === 'permanentlyDenied' ? 'permanentlyDenied' : 'denied'
}

export const permissions = { status, request, onChange }
