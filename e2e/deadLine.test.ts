import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { idOf } from './couple'
import { signUp } from './people'
import { chatOf, tabOf } from './screen'

let app: TestApp
let man: Page
let woman: Page
/** If true, everything that the man's window sends to the message service gets lost. */
let isDumb = false

const open = (page: Page, name: string) => tabOf(page).getByText(name).click()

beforeAll(async () => {
  app = await TestApp.start()
  ;[man, woman] = await Promise.all([app.window(), app.window()])
  await man.routeWebSocket('**/relay', (line) => {
    const server = line.connectToServer()
    line.onMessage((text) => void (isDumb || server.send(text)))
  })
  await man.reload()
  await Promise.all([
    signUp(app, man, { mobile: '13800000001', nickname: '阿泽' }),
    signUp(app, woman, { mobile: '13800000002', nickname: '小鹿', isWoman: true }),
  ])
  await app.dev('message', { from: await idOf(woman), to: await idOf(man), type: 1, content: '你好呀' })
  for (const page of [man, woman]) {
    await page.getByRole('navigation').getByText('消息').click()
    await page.getByText('我知道了').click()
  }
})
afterAll(() => app.close())

test('a text sent without a connection arrives once after a reload, and the draft is kept', async () => {
  await open(man, '小鹿')
  await open(woman, '阿泽')
  isDumb = true
  const field = chatOf(man).locator('textarea')
  await field.fill('周末一起看海吗')
  await chatOf(man).getByRole('button', { name: '发送' }).click()
  await chatOf(man).getByLabel('发送中').getByText('周末一起看海吗').waitFor()
  await field.fill('我带相机')
  await man.reload()
  isDumb = false

  await chatOf(woman).getByText('周末一起看海吗').waitFor()
  await man.getByRole('navigation').getByText('消息').click()
  await open(man, '小鹿')
  await chatOf(man).locator('[data-id]').getByText('周末一起看海吗').waitFor()
  await expect.poll(() => field.inputValue()).toBe('我带相机')
  expect(await chatOf(woman).getByText('周末一起看海吗').count()).toBe(1)
  expect(await chatOf(man).getByLabel('发送中').count()).toBe(0)
})
