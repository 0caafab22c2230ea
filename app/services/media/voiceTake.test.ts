import { beforeEach, expect, test, vi } from 'vitest'
import { VoiceTake } from './voiceTake'

type Progress = (milliseconds: number) => void

const device = vi.hoisted(() => ({ startRecording: vi.fn(), toasts: [] as string[] }))
const player = vi.hoisted(() => ({
  playing: null as string | null,
  isPaused: false,
  fprPlay: (owner: string) => void (player.playing = owner),
  fprStop: () => void (player.playing = null),
}))
vi.mock('./voicePlayer', () => ({ VoicePlayer: player }))
vi.mock('@/platform/voiceRecorder', () => device)
vi.mock('../permissionManager', () => ({ PermissionManager: { request: async () => {} } }))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => device.toasts.push(text) } }))

let time = 0
let sound = 'sound'
let progress: Progress
let lose: () => void
const stop = vi.fn(async () => ({ file: new Blob([sound]), milliseconds: time }))
let take: VoiceTake

beforeEach(() => {
  device.toasts = []
  sound = 'sound'
  stop.mockClear()
  device.startRecording.mockImplementation(async (onProgress: Progress, onLost: () => void) => {
    progress = onProgress
    lose = onLost
    return { stop }
  })
  take = new VoiceTake({ shortest: 6, longest: 30 })
})

async function record(milliseconds: number) {
  await take.tap()
  time = milliseconds
  progress(milliseconds)
}

test.each([
  [5900, 0, '请录制6s以上语音'],
  [6000, 6, '录制完成'],
  [6990, 6, '录制完成'],
  [29_900, 29, '录制完成'],
])('a recording of %i ms has %i seconds, and the app says: %s', async (milliseconds, seconds, toast) => {
  await record(milliseconds)
  await take.tap()
  expect([take.seconds, take.file !== null, device.toasts]).toEqual([seconds, seconds > 0, [toast]])
})

test('a recording stops by itself, and only once, when it has its full length', async () => {
  await record(30_010)
  for (const late of [30_100, 30_200]) progress(late)
  await expect.poll(() => take.file).not.toBeNull()
  expect([stop.mock.calls.length, take.seconds, take.time]).toEqual([1, 30, '00:30'])
})

test('a recording without sound fails', async () => {
  sound = ''
  await record(8000)
  await take.stop()
  expect([take.file, device.toasts]).toEqual([null, ['录制失败']])
})

test('if the microphone is disconnected, the app keeps what it has recorded until then', async () => {
  await record(8000)
  lose()
  await expect.poll(() => take.file).not.toBeNull()
  expect([take.isRecording, take.seconds]).toEqual([false, 8])
})

test('if the page closes before the recorder is ready, the recorder stops immediately', async () => {
  device.startRecording.mockImplementation(async () => {
    take.rest()
    return { stop }
  })
  await take.tap()
  expect([take.isRecording, stop.mock.calls.length]).toEqual([false, 1])
})

test.each([
  [5900, false],
  [6000, true],
])('if a call comes in after %i ms, the recording is kept: %j', async (milliseconds, isKept) => {
  await record(milliseconds)
  take.leave() // the page is covered
  take.leave() // and closes after the call
  await expect.poll(() => take.isRecording).toBe(false)
  expect([take.file !== null, stop.mock.calls.length]).toEqual([isKept, 1])
})

test('a finished recording outlives its page, and is not playing while another one is played', async () => {
  await record(8000)
  await take.tap()
  await take.tap()
  expect(take.isPlaying).toBe(true)
  player.playing = 'something else'
  expect(take.isPlaying).toBe(false)
  take.rest()
  expect(take.file).not.toBeNull()
})
