import { beforeEach, expect, test, vi } from 'vitest'

const device = vi.hoisted(() => ({
  stored: null as string | null,
  isFull: false,
  tell: (_text: string | null): void => {},
  comeHere: (): void => {},
}))
vi.mock('@/platform/preferences', () => ({
  preferences: {
    get: () => device.stored,
    set(_: string, text: string) {
      if (device.isFull) throw new DOMException('full', 'QuotaExceededError')
      device.stored = text
    },
    onForeignChange: (_: string, listener: typeof device.tell) => void (device.tell = listener),
  },
}))
vi.mock('@/platform/lifecycle', () => ({
  whenInUse: (action: () => void) => void (device.comeHere = action),
}))

const signedOut = '{}'
const signedIn = '{"id":1,"token":"a"}'
const restart = vi.fn()

/** Starts the app with a stored profile. */
async function start(stored: string) {
  vi.resetModules()
  restart.mockClear()
  device.stored = stored
  device.comeHere = () => {}
  const { Global, loadProfile } = await import('./global')
  loadProfile(restart)
  return Global
}

/** Changes the stored profile, as another window would. */
function write(text: string): void {
  device.stored = text
  device.tell(text)
}

beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}))

test.each([
  ['not JSON', '{'],
  ['no profile', '{"popupManagerCache":{}}'],
])('if the stored text is %s, the app starts with a new profile', async (_, stored) => {
  const { profile, isLogined } = await start(stored)
  expect([isLogined, profile.msgVoicePermit, profile.effectsBeautySetting?.rosyIntensity]).toEqual([
    false,
    true,
    50,
  ])
})

test('a sign-out in another window restarts this one, a sign-in only when the user returns to it', async () => {
  await start(signedIn)
  write(signedOut)
  expect(restart).toHaveBeenCalledOnce()

  await start(signedOut)
  write(signedIn)
  expect(restart).not.toHaveBeenCalled()
  device.comeHere()
  expect(restart).toHaveBeenCalledOnce()
})

test('windows share their settings, but restart instead of overwriting another account', async () => {
  const Global = await start(signedIn)
  write('{"id":1,"token":"a","msgVoicePermit":false}')
  expect(Global.profile.msgVoicePermit).toBe(false)

  device.stored = '{"id":2,"token":"b"}'
  Global.profile.msgVoicePermit = true
  expect(restart).toHaveBeenCalledOnce()
  expect(device.stored).toBe('{"id":2,"token":"b"}')
})

test('a window does not write back what another one has saved, since that may be outdated', async () => {
  const Global = await start(signedIn)
  device.stored = '{"id":1,"token":"a","msgVoicePermit":false,"locale":"later"}'
  device.tell('{"id":1,"token":"a","msgVoicePermit":false}')
  expect(Global.profile.msgVoicePermit).toBe(false)
  expect(device.stored).toContain('later')
})

test('a user can sign in although the device is full, and the next change is saved', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const Global = await start(signedOut)
  device.isFull = true
  Object.assign(Global.profile, { id: 1, token: 'a' })
  device.isFull = false
  Global.profile.msgVoicePermit = true
  expect(restart).not.toHaveBeenCalled()
  expect(JSON.parse(device.stored!)).toMatchObject({ id: 1, token: 'a', msgVoicePermit: true })
})
