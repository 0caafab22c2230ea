import { fileURLToPath } from 'node:url'
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { build } from 'vite'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ImClient } from '@/platform/im/imClient'
import type { RtcEngine } from '@/platform/rtc/rtcEngine'
import { TestClient } from '../server/testClient'
import { alias } from '../vite.config'
import { TestApp } from './app'

interface Scope {
  kit: { ImClient: typeof ImClient; RtcEngine: typeof RtcEngine }
  im: ImClient
  engine: RtcEngine
  video: HTMLVideoElement
  speaker: HTMLAudioElement
  Audio: typeof Audio
  /** The last value of each event. */
  events: Record<string, unknown>
  /** All tracks of cameras and microphones that were opened, also the stopped ones. */
  tracks: MediaStreamTrack[]
  isCameraMissing: boolean
  /** If true, the browser refuses to play sounds, as it does before the first tap. */
  isWaitingForTap: boolean
}
declare const window: Window & Scope

interface Side {
  user: TestClient
  page: Page
}

let app: TestApp
let man: Side
let woman: Side

beforeAll(async () => {
  app = await TestApp.start()
  const entry = fileURLToPath(new URL('rtcPage.ts', import.meta.url))
  const built = await build({
    configFile: false,
    logLevel: 'error',
    resolve: { alias },
    build: { write: false, lib: { entry, formats: ['iife'], name: 'kit' } },
  })
  const [{ output }] = built as unknown as [{ output: [{ code: string }] }]
  man = await openSide('13800000001', 2, output[0].code)
  woman = await openSide('13800000002', 3, output[0].code)
  app.server.world.intimacy.set(man.user.id, woman.user.id, 5)
})
afterAll(() => app.close())

async function openSide(mobile: string, sex: 2 | 3, code: string): Promise<Side> {
  const user = new TestClient(app.server)
  await user.signUp(mobile, '小满', sex)
  const { im_sig } = await user.call('getIMSig')
  const page = await (await app.browser.newContext()).newPage()
  await page.goto(`${app.origin}/dev`)
  await page.addScriptTag({ content: code })
  await page.evaluate(
    async ([id, signature]) => {
      window.im = new window.kit.ImClient()
      await window.im.login(id!, signature!)
      window.Audio = class extends Audio {
        constructor() {
          super()
          window.speaker = this
        }
        override async play() {
          if (window.isWaitingForTap) throw new DOMException('', 'NotAllowedError')
          return super.play()
        }
      }
      window.tracks = []
      const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
      navigator.mediaDevices.getUserMedia = async (wish) => {
        if (wish!.video && window.isCameraMissing) throw new DOMException('', 'NotFoundError')
        const stream = await open(wish)
        window.tracks.push(...stream.getTracks())
        return stream
      }
    },
    [String(user.id), im_sig],
  )
  return { user, page }
}

/** Makes the engine of a call that rings. */
function prepare({ user, page }: Side, peer: Side, isVideo: boolean): Promise<void> {
  const [out, back] = [`${user.id}-${peer.user.id}`, `${peer.user.id}-${user.id}`]
  const isCaller = user === man.user
  const room = { roomId: isCaller ? out : back, publishStreamId: out, playStreamId: back, isCaller, isVideo }
  return page.evaluate((room) => {
    const engine = (window.engine = new window.kit.RtcEngine(window.im, room))
    const events = (window.events = {} as Record<string, unknown>)
    for (const event of ['playerStreamEvent', 'remoteCameraStateUpdate', 'localCameraStateUpdate'] as const)
      engine.on(event, (value) => (events[event] = value))
    window.video = document.createElement('video')
    document.body.prepend(window.video)
    engine.startPlayingStream(window.video)
  }, room)
}

async function connect({ user, page }: Side): Promise<void> {
  const { token } = await user.call('getZegoToken')
  await page.evaluate((token) => {
    window.engine.loginRoom(token)
    void window.engine.startPublishingStream()
  }, token)
}

/** Waits until the peer's picture moves. */
const sees = ({ page }: Side) =>
  page.evaluate(() => new Promise((resolve) => window.video.requestVideoFrameCallback(resolve)))

const hears = ({ page }: Side, event: string, value: unknown) =>
  page.waitForFunction(([event, value]) => window.events[event as string] === value, [event, value])

const open = ({ page }: Side) =>
  page.evaluate(() => window.tracks.filter(({ readyState }) => readyState === 'live').map(({ kind }) => kind))

test('two users see each other, are told when a camera is turned on or off, and release all devices', async () => {
  await woman.page.evaluate(() => (window.isCameraMissing = true))
  const { id } = await man.user.call('callVideo', { to_user_id: woman.user.id, category: 1 })
  await prepare(man, woman, true)
  await prepare(woman, man, true)
  await woman.user.call('callAnswer', { to_user_id: man.user.id, call_type: 1, id })
  await Promise.all([connect(woman), connect(man)])
  await sees(woman)
  await hears(man, 'playerStreamEvent', 'PlaySuccess')
  await hears(man, 'remoteCameraStateUpdate', false)

  await woman.page.evaluate(() => (window.isCameraMissing = false))
  expect(await woman.page.evaluate(() => window.engine.enableCamera(true)), 'tried again').toBe(true)
  await hears(man, 'remoteCameraStateUpdate', true)
  await sees(man)
  await man.page.evaluate(() => window.engine.enableCamera(false))
  await hears(woman, 'remoteCameraStateUpdate', false)
  expect([await open(man), await open(woman)]).toEqual([['audio'], ['audio', 'video']])

  await man.user.call('callHangup', { call_type: 1, id })
  await man.page.evaluate(() => window.engine.destroy())
  await man.page.waitForTimeout(300)
  const { channels } = await sharp(await man.page.locator('video').screenshot()).stats()
  expect(channels[1]!.mean, 'the last picture stays').toBeGreaterThan(60) // the picture of the test camera is green
  for (const side of [man, woman]) {
    await side.page.evaluate(async () => {
      const opening = window.engine.useFrontCamera(false)
      await new Promise((resolve) => setTimeout(resolve)) // the browser is opening the camera
      window.engine.destroy()
      await opening
      await window.engine.startPublishingStream()
    })
    expect(await open(side)).toEqual([])
  }
})

test('a voice call opens no camera, and a tap starts a sound that the browser has refused', async () => {
  await woman.page.evaluate(() => (window.isWaitingForTap = true))
  const { id } = await man.user.call('callVoice', { to_user_id: woman.user.id })
  await Promise.all([prepare(man, woman, false), prepare(woman, man, false)])
  await woman.user.call('callAnswer', { to_user_id: man.user.id, call_type: 2, id })
  await Promise.all([connect(woman), connect(man)])
  for (const side of [man, woman]) {
    await hears(side, 'playerStreamEvent', 'PlaySuccess')
    if (side === woman) {
      expect(await side.page.evaluate(() => window.speaker.paused)).toBe(true)
      await side.page.evaluate(() => (window.isWaitingForTap = false))
      await side.page.mouse.click(300, 5)
    }
    await side.page.waitForFunction(() => window.speaker.currentTime > 0)
    expect(await open(side)).toEqual(['audio'])
  }
})
