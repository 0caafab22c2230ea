export type PermissionKind = 'camera' | 'microphone' | 'location' | 'notification' | 'photos'
/** `denied`: not granted yet, but the user can be asked (again). */
export type PermissionState = 'granted' | 'denied' | 'permanentlyDenied'

const names = {
  camera: 'camera',
  microphone: 'microphone',
  location: 'geolocation',
  notification: 'notifications',
}

/** Permissions that were granted in this window. Some browsers go on reporting "prompt" for them, or nothing. */
const allowed = new Set<PermissionKind>()

/** The present state of a permission. Does not ask the user. */
async function status(kind: PermissionKind): Promise<PermissionState> {
  if (kind === 'photos') return 'granted' // not needed: the browser only hands over the pictures that the user picks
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
    // A missing or busy device is no refusal: the app continues without it.
    return (error as DOMException).name !== 'NotAllowedError'
  }
}

/** Calls `listener` if the user changes a permission in the browser. Returns a function that ends this. */
function onChange(kind: keyof typeof names, listener: () => void): () => void {
  const ended = new AbortController()
  navigator.permissions?.query({ name: names[kind] as PermissionName }).then(
    (status) => status.addEventListener('change', listener, { signal: ended.signal }),
    () => {}, // this browser does not report the permission
  )
  return () => ended.abort()
}

/** Asks the user for access to the location. Does not wait for a position if the browser reports the answer earlier. */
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

/** Asks the user for a permission, unless the browser remembers an earlier answer. */
async function request(kind: PermissionKind): Promise<PermissionState> {
  if (await prompts[kind]()) {
    allowed.add(kind)
    return 'granted'
  }
  allowed.delete(kind)
  return (await status(kind)) === 'permanentlyDenied' ? 'permanentlyDenied' : 'denied'
}

export const permissions = { status, request, onChange }
