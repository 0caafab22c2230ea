import type { Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { TestApp } from './app'
import { callPage, Couple, idOf } from './couple'
import { consent, signIn } from './people'

let app: TestApp
let couple: Couple
let man: Page
let woman: Page

/** Keeps count of the devices that a page has open. */
function watchDevices() {
  const tracks: MediaStreamTrack[] = []
  Object.assign(window, { openDevices: () => tracks.filter((track) => track.readyState === 'live').length })
  const { mediaDevices } = navigator
  const open = mediaDevices.getUserMedia.bind(mediaDevices)
  mediaDevices.getUserMedia = async (constraints) => {
    const stream = await open(constraints)
    tracks.push(...stream.getTracks())
    return stream
  }
}
const openDevices = (page: Page) =>
  page.evaluate(() => (window as unknown as { openDevices(): number }).openDevices())

/** Neither side shows or feeds a call any more. */
async function expectOver(...pages: Page[]) {
  await couple.over(...pages)
  for (const page of pages) await expect.poll(() => openDevices(page)).toBe(0)
}

beforeAll(async () => {
  app = await TestApp.start()
  couple = await Couple.meet(app, watchDevices)
  ;({ man, woman } = couple)
})
beforeEach(async () => void (await app.dev('account', { id: await idOf(man), coin: 5000 })))
afterAll(() => app.close())

test('both see and hear each other, write, minimise and come back', async () => {
  await couple.connect()
  for (const page of [man, woman])
    await page.waitForFunction(() => {
      const pictures = [...document.querySelectorAll<HTMLVideoElement>('[data-page=CALL_MAIN_PAGE] video')]
      return pictures.length === 2 && pictures.every((video) => video.videoWidth > 0 && !video.paused)
    })

  await callPage(man).getByRole('button', { name: '最小化' }).click()
  await man.locator('[data-page=PERSONAL_PAGE]').getByText('个人信息').waitFor()
  await man.getByRole('button', { name: '返回通话' }).click()
  await callPage(man)
    .getByText(/^00:\d\d$/)
    .waitFor()

  await couple.hangUp(man)
  await expectOver(man, woman)
})

test('a voice call opens no camera', async () => {
  await couple.connect('语音通话')
  expect([await openDevices(man), await openDevices(woman)]).toEqual([1, 1])
  await couple.hangUp(woman)
  await expectOver(man, woman)
})

test('the caller takes it back, the callee declines', async () => {
  await couple.place('视频通话')
  await couple.tap(man, '挂断')
  await expectOver(man, woman)
  await couple.place('视频通话')
  await couple.tap(woman, '挂断')
  await expectOver(man, woman)
})

test('a purse that pays for this minute alone is warned when it begins', async () => {
  await app.dev('account', { id: await idOf(man), coin: 30 })
  await couple.place('视频通话')
  await couple.tap(woman, '接听')
  await man.getByRole('dialog').getByText(/金豆/).first().waitFor()
  await man.keyboard.press('Escape')
  await couple.hangUp(man)
  await expectOver(man, woman)
})

test('a lost network, a reload and a second sign-in end the call on both sides', async () => {
  await couple.connect()
  await man.context().setOffline(true)
  await expectOver(man, woman)
  await man.context().setOffline(false)

  await couple.connect()
  await woman.reload()
  await expectOver(man)
  await woman.locator('[data-page=ROOT] article').first().waitFor()

  await couple.connect()
  const second = await app.window()
  await consent(second)
  await signIn(app, second, '13800000002')
  await second.locator('[data-page=ROOT]').waitFor()
  await expectOver(man, woman)
}, 120_000)
