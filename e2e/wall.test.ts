import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { callPage, Couple, idOf } from './couple'
import { pageOf } from './screen'

const PRICE = 25
const RAISED = 35

let app: TestApp
let man: Page
let woman: Page

/** Opens the tab with the wall of videos. */
const openWall = (page: Page) => page.locator('[data-page=ROOT]').getByText('速配', { exact: true }).click()

const pager = () => pageOf(man, 'VIDEO_VIEWER')
/** The video on the screen. */
const shown = () => pager().locator('section:not([inert])')

/** Waits until the page with the videos has opened. Before that, it ignores taps and swipes. */
async function untilOpen(): Promise<void> {
  await man.waitForTimeout(500)
  await man.locator('[class*=shield]').waitFor({ state: 'detached' })
}

async function swipe(): Promise<void> {
  await untilOpen()
  await man.mouse.wheel(0, 667)
}

const playing = () =>
  pager().evaluate((page) => [...page.querySelectorAll('video')].filter((video) => !video.paused).length)

beforeAll(async () => {
  app = await TestApp.start()
  const couple = await Couple.meet(app)
  ;({ man, woman } = couple)
  const { accounts } = app.server.world
  const onWall = [...accounts.values()].filter((one) => one.media.some(({ category }) => category === 4))
  for (const other of onWall.slice(2)) other.open_appo = 2
  const her = accounts.get(await idOf(woman))!
  her.media.push({ ...onWall[0]!.media.find(({ category }) => category === 4)!, id: 1 })
  Object.assign(her, { real_person_auth: 2, real_name_auth: 2, appovidp: PRICE, vidp: 60 })
  await app.dev('account', { id: await idOf(man), coin: 500 })
})
afterAll(() => app.close())

test('a man can greet and call women from the wall of videos, and is told if the price has been raised', async () => {
  await openWall(woman)
  await woman.getByRole('button', { name: '开启等待' }).click()
  await woman.getByRole('button', { name: '停止等待' }).waitFor()

  await openWall(man)
  // The tab offers him a match first.
  await man.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  const view = (name: string) => man.getByRole('button', { name: `看${name}的视频`, exact: true })
  const card = man.locator('article', { has: view('小鹿') })
  await card.getByText('等待呼叫').waitFor()
  await card.getByText(`${PRICE}金豆/分钟`).waitFor()
  const names = await man.locator('article:visible b').allTextContents()
  expect(names).toHaveLength(3)

  await view(names[0]!).click()
  for (const name of names) {
    if (name !== names[0]) await swipe()
    await shown().getByText(name, { exact: true }).waitFor()
    await expect.poll(playing).toBe(1)
  }
  await shown().getByRole('button', { name: '搭讪' }).click()
  await shown().getByRole('button', { name: '私信' }).waitFor()

  await man.goBack()
  const purse = app.server.world.accounts.get(await idOf(man))!
  const before = purse.coin
  await view('小鹿').click()
  await untilOpen()
  app.server.world.accounts.get(await idOf(woman))!.appovidp = RAISED
  await shown().getByRole('button', { name: '与TA亲密视频' }).click()
  await callPage(man).getByText(`本次通话将收费:${RAISED}金豆/分钟`).waitFor()
  await callPage(woman).getByRole('button', { name: '接听' }).click()
  await callPage(man)
    .getByText(/^00:\d\d$/)
    .waitFor()
  await expect.poll(() => before - purse.coin).toBe(RAISED)

  await callPage(man).getByRole('button', { name: '挂断' }).click()
  await man.getByRole('dialog').getByText('立即挂断').last().click()
  await card.getByText(`${RAISED}金豆/分钟`).waitFor()
  await woman.getByRole('button', { name: '开启等待' }).waitFor()
})
