import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { signUp } from './people'
import { pageOf, tabOf } from './screen'

let app: TestApp
let man: Page

beforeAll(async () => {
  app = await TestApp.start({ offersAwards: true })
  man = await app.window()
  await signUp(app, man, { mobile: '13800000001', nickname: '阿泽' })
})
afterAll(() => app.close())

const coins = () => man.evaluate(() => JSON.parse(localStorage.profile).userAccount.coin as number)
const welfare = () => pageOf(man, 'FU_LI')
const mine = () => tabOf(man)
const popup = () => man.getByRole('dialog').last()

test('a man who finishes a task by greeting a woman gets the award once, and sees that the task is done', async () => {
  await mine().getByRole('button', { name: '搭讪' }).first().click()
  const envelope = man.getByRole('button', { name: '完成「第一次搭讪」' })
  await envelope.waitFor()
  await expect.poll(coins).toBeLessThan(500)
  const before = await coins()
  await envelope.dblclick()
  await popup().getByText('恭喜获得').waitFor()
  await popup().getByText('开心收下').click()
  expect(await coins()).toBe(before + 10)

  await man.getByText('我的', { exact: true }).click()
  await popup().getByText('今日可领').waitFor()
  await man.keyboard.press('Escape')
  await mine().getByText('红包福利').click()
  await popup().getByText('今日可领').waitFor()
  await man.keyboard.press('Escape')
  await welfare().locator('article', { hasText: '第一次搭讪' }).getByText('已领取').waitFor()
})

test("the daily sign-in finishes a task, shows on the user's own tab, and can be continued the next day", async () => {
  await welfare().getByRole('button', { name: '签到', exact: true }).dblclick()
  await popup().getByText('已连续签到1天').waitFor()
  await popup().getByText('明天继续').click()
  await popup().getByText('完成「每日签到」').waitFor()
  const close = popup().getByRole('button', { name: '关闭' })
  await man.setViewportSize({ width: 667, height: 375 })
  const { y, height } = (await close.boundingBox())!
  expect(y + height, 'with the phone on its side').toBeLessThan(375)
  await man.setViewportSize({ width: 375, height: 667 })
  await close.click()

  const task = welfare().locator('article', { hasText: '每日签到' })
  await task.getByText('领取', { exact: true }).dblclick()
  await popup().getByText('+5金豆').waitFor()
  await popup().getByText('开心收下').click()
  await task.getByText('已领取').waitFor()

  await man.keyboard.press('Escape')
  await mine().getByRole('button', { name: '已签' }).waitFor()
  await mine().getByText('明日可领').waitFor()
  await app.dev('day', {})
  await mine().getByRole('button', { name: '签到', exact: true }).click()
  await popup().getByText('已连续签到2天').waitFor()
  await popup().getByText('明天继续').click()
  const envelope = man.getByRole('button', { name: '完成「每日签到」' })
  await envelope.waitFor()
  await app.dev('day', {})
  await envelope.click()
  await envelope.waitFor({ state: 'detached' })
})
