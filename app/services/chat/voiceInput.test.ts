import { beforeEach, expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { VoiceInput, volumeLevel } from './voiceInput'

type Progress = (milliseconds: number, decibels: number) => void

const device = vi.hoisted(() => ({ startRecording: vi.fn(), toasts: [] as string[] }))
vi.mock('@/platform/voiceRecorder', () => device)
vi.mock('../media/voicePlayer', () => ({ VoicePlayer: { fprStop() {} } }))
vi.mock('../permissionManager', () => ({
  PermissionManager: { request: async () => {} },
  PermissionRefused: class extends Error {},
}))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => device.toasts.push(text) } }))

let time = 0
let progress: Progress
let lose: () => void
const stop = vi.fn(async () => ({ file: new Blob(['sound']), milliseconds: time }))
const send = vi.fn()
let voice: VoiceInput

beforeEach(async () => {
  device.toasts = []
  stop.mockClear()
  send.mockReset()
  device.startRecording.mockImplementation(async (onProgress: Progress, onLost: () => void) => {
    progress = onProgress
    lose = onLost
    return { stop }
  })
  voice = new VoiceInput(send)
  await voice.touch()
})

function recorded(milliseconds: number) {
  time = milliseconds
  progress(milliseconds, 50)
}

test.each([
  ['is sent when the user lets go', 1600, false, [1], []],
  ['is not sent if it is too short', 900, false, [], ['说话时间太短']],
  ['is not sent if the user moves the finger away and lets go', 5000, true, [], []],
])('a recording %s', async (_, milliseconds, isAway, sent, toasts) => {
  await voice.press()
  recorded(milliseconds)
  voice.slide(isAway)
  voice.release()
  await wait()
  expect(send.mock.calls.map(([, seconds]) => seconds)).toEqual(sent)
  expect([device.toasts, voice.isPressed]).toEqual([toasts, false])
})

test.each([
  [false, 1],
  [true, 0],
])(
  'a recording ends after 30 seconds; with the finger moved away (%j), it is sent %i times',
  async (isAway, sent) => {
    await voice.press()
    voice.slide(isAway)
    recorded(30_050)
    voice.release()
    await wait()
    expect(send).toHaveBeenCalledTimes(sent)
    expect(stop).toHaveBeenCalledTimes(1)
  },
)

test('if the microphone is disconnected, the recording ends and is not sent', async () => {
  await voice.press()
  recorded(5000)
  lose()
  expect(voice.isPressed).toBe(false)
  voice.release()
  await wait()
  expect([stop.mock.calls.length, send.mock.calls.length]).toEqual([1, 0])
  expect(device.toasts).toEqual(['无法使用录音,请检查麦克风'])
})

test('if the press ends before the recorder is ready, the recorder stops immediately', async () => {
  const press = voice.press()
  voice.cancel()
  await press
  expect(stop).toHaveBeenCalledTimes(1)
  expect(send).not.toHaveBeenCalled()
})

test.each([
  [0, 0.1],
  [45, 0.55],
  [90, 1],
])('at %i decibels, the share %f of the volume picture is visible', (decibels, level) => {
  expect(volumeLevel(decibels)).toBeCloseTo(level)
})
