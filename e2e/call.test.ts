import type { Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { TestApp } from './app'
import { consent, signIn, signUp } from './people'

let app: TestApp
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

const idOf = (page: Page) => page.evaluate(() => JSON.parse(localStorage.profile).id as number)
const callPage = (page: Page) => page.locator('[data-page=CALL_MAIN_PAGE]:not([inert])')
const tap = (page: Page, name: string) => callPage(page).getByRole('button', { name }).click()
const clock = (page: Page) => callPage(page).getByText(/^00:\d\d$/)

async function place(kind: '视频通话' | '语音通话') {
  // A call that is over leaves the user on the main frame.
  await man.locator('[data-page=ROOT]:not([inert]) article', { hasText: '小鹿' }).getByText('小鹿').last().click()
  await man.locator('[data-page=PERSONAL_PAGE]:not([inert])').getByRole('button', { name: '通话' }).click()
  await man.getByRole('dialog').getByText(kind).click()
  await callPage(woman).getByRole('button', { name: '接听' }).waitFor()
}

async function connect(kind: '视频通话' | '语音通话' = '视频通话') {
  await place(kind)
  await tap(woman, '接听')
  await Promise.all([clock(man).waitFor(), clock(woman).waitFor()])
}

/** Neither side shows or feeds a call any more. */
async function expectOver(...pages: Page[]) {
  for (const page of pages) {
    await callPage(page).waitFor({ state: 'detached', timeout: 20_000 })
    await expect.poll(() => openDevices(page)).toBe(0)
  }
}

beforeAll(async () => {
  app = await TestApp.start()
  ;[man, woman] = await Promise.all([app.window(watchDevices), app.window(watchDevices)])
  await Promise.all([
    signUp(app, man, { mobile: '13800000001', nickname: '阿泽' }),
    signUp(app, woman, { mobile: '13800000002', nickname: '小鹿', isWoman: true }),
  ])
  await app.dev('intimacy', { users: [await idOf(man), await idOf(woman)], value: 1000 })
  await man.getByRole('tab', { name: '新人' }).click()
})
beforeEach(async () => void (await app.dev('account', { id: await idOf(man), coin: 5000 })))
afterAll(() => app.close())

test('both see and hear each other, write, minimise and come back', async () => {
  await connect()
  for (const page of [man, woman])
    await page.waitForFunction(() => {
      const pictures = [...document.querySelectorAll<HTMLVideoElement>('[data-page=CALL_MAIN_PAGE] video')]
      return pictures.length === 2 && pictures.every((video) => video.videoWidth > 0 && !video.paused)
    })

  await callPage(man).getByRole('button', { name: '最小化' }).click()
  await man.locator('[data-page=PERSONAL_PAGE]').getByText('个人信息').waitFor()
  await man.getByRole('button', { name: '返回通话' }).click()
  await clock(man).waitFor()

  await tap(man, '挂断')
  await man.getByRole('dialog').getByText('立即挂断').last().click()
  await expectOver(man, woman)
})

test('a voice call opens no camera', async () => {
  await connect('语音通话')
  expect([await openDevices(man), await openDevices(woman)]).toEqual([1, 1])
  await tap(woman, '挂断')
  await woman.getByRole('dialog').getByText('立即挂断').last().click()
  await expectOver(man, woman)
})

test('the caller takes it back, the callee declines', async () => {
  await place('视频通话')
  await tap(man, '挂断')
  await expectOver(man, woman)
  await place('视频通话')
  await tap(woman, '挂断')
  await expectOver(man, woman)
})

test('a purse that pays for this minute alone is warned when it begins', async () => {
  await app.dev('account', { id: await idOf(man), coin: 30 })
  await connect()
  await man.getByRole('dialog').getByText(/金豆/).first().waitFor()
  await man.keyboard.press('Escape')
  await tap(man, '挂断')
  await man.getByRole('dialog').getByText('立即挂断').last().click()
  await expectOver(man, woman)
})

test('a lost network, a reload and a second sign-in end the call on both sides', async () => {
  await connect()
  await man.context().setOffline(true)
  await expectOver(man, woman)
  await man.context().setOffline(false)

  await connect()
  await woman.reload()
  await expectOver(man)
  await woman.locator('[data-page=ROOT] article').first().waitFor()

  await connect()
  const second = await app.window()
  await consent(second)
  await signIn(app, second, '13800000002')
  await second.locator('[data-page=ROOT]').waitFor()
  await expectOver(man, woman)
}, 120_000)
