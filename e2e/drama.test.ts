import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { callPage, ring } from './couple'
import { openDramas } from './dramas'
import { signUp } from './people'
import { chatOf, pageOf } from './screen'

let app: TestApp
let page: Page

beforeAll(async () => {
  app = await TestApp.start()
  page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
})
afterAll(() => app.close())

const dramas = () => pageOf(page, 'DRAMA_PAGE')
/** The drama on the screen. */
const shown = () => dramas().locator('section:not([inert])')
const sheet = () => page.getByRole('dialog')

/** Waits until this episode plays, and nothing else does. */
async function plays(episode: number): Promise<void> {
  await shown().getByText(`#第${episode}集#`).waitFor()
  const playing = () =>
    dramas().evaluate((element) =>
      [...element.querySelectorAll('video')]
        .filter((video) => !video.paused && video.currentTime > 0)
        .map((video) => /(\d+)\.mp4/.exec(video.src)![1]),
    )
  await expect.poll(playing).toEqual([String(episode)])
}

const isPlaying = () =>
  page
    .locator('[data-page=DRAMA_PAGE]')
    .evaluate((element) => [...element.querySelectorAll('video')].some((video) => !video.paused))

const toEnd = () =>
  shown()
    .locator('video')
    .evaluate((video: HTMLVideoElement) => (video.currentTime = video.duration - 0.1))

test('only members can watch past the free episodes of a drama, which goes on with the same episode after a reload', async () => {
  await openDramas(page)
  const free = app.server.world.dramas.all[0]!.limit_num
  await plays(1)
  await shown().getByText('查看完整剧集').click()
  await sheet().getByRole('tab', { name: '26-28' }).waitFor()
  await sheet()
    .getByText(`第${free - 1}集`, { exact: true })
    .click()
  await plays(free - 1)
  await toEnd()
  await plays(free)
  await toEnd()

  await sheet().getByText('去开通').click()
  await page.locator('[data-page=VP_PAGE]').getByText('立即开通').click()
  await page.getByText('同意并继续').click()
  await page.getByText('微信支付').click()
  await page.frameLocator('iframe').getByText('确认支付').click()
  await page.locator('[data-page=VP_PAGE]').getByText('权益生效中').waitFor()
  await page.goBack()
  await plays(free + 1)

  await page.mouse.move(180, 300)
  await page.mouse.wheel(0, 667)
  await shown().getByText('深夜面馆').waitFor()
  await plays(1)
  await page.getByRole('button', { name: '观看历史' }).click()
  await sheet().getByText('第十三封信').click()
  await plays(free + 1)

  await page.goBack()
  await page.getByRole('button', { name: '短剧' }).click()
  await plays(free + 1)
  expect((await shown().boundingBox())!.y, 'the first one is in view again').toBe(0)

  await page.reload()
  await openDramas(page)
  await plays(free + 1)
})

test('a user who leaves just as an episode begins causes no error', async () => {
  const errors: string[] = []
  page.on('console', (line) => line.type() === 'error' && errors.push(line.text()))
  const previous = shown().getByRole('button', { name: '上一集' })
  await previous.click({ trial: true }) // as soon as it can be tapped
  await previous.evaluate((button: HTMLElement) => {
    button.click()
    history.back()
  })
  await chatOf(page).waitFor()
  expect(errors).toEqual([])
})

test('a drama that has loaded beneath a call can be started while the call is in the small window', async () => {
  await page.reload()
  let load = () => {}
  await page.route('**/short_player', (route) => void (load = () => void route.continue()), { times: 1 })
  await openDramas(page)
  await ring(app, page)
  await callPage(page).getByRole('button', { name: '接听' }).click()
  load()
  await page.locator('video[src*=mp4]').first().waitFor({ state: 'attached' })
  await callPage(page).getByRole('button', { name: '最小化' }).click()
  await shown().getByRole('img', { name: '播放' }).click()
  await expect.poll(isPlaying).toBe(true)
})

test('a drama pauses while the user is in another window, and then goes on with the same episode', async () => {
  await page.reload()
  await openDramas(page)
  await expect.poll(isPlaying).toBe(true)
  const second = await page.context().newPage()
  await second.goto(app.origin)
  await page.getByText('在这里使用').waitFor()
  const episode = () =>
    page
      .locator('[data-page=DRAMA_PAGE]')
      .getByText(/#第\d+集#/)
      .first()
      .textContent()
  const before = await episode()
  await page.waitForTimeout(5000) // longer than an episode
  expect(await episode()).toBe(before)
  await page.getByText('在这里使用').click()
  await expect.poll(isPlaying).toBe(true)
})
