import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { agree, consent, fillIn, openWeChat, signIn, signUp, submitCode } from './people'

let app: TestApp
beforeAll(async () => void (app = await TestApp.start()))
afterAll(() => app.close())

const home = (page: Page) => page.locator('[data-page=ROOT]')

test('a late WeChat consent does not replace the account that has signed in meanwhile', async () => {
  const page = await app.window()
  await consent(page)
  const forgotten = await openWeChat(page)

  await page.getByText('手机登录注册').click()
  await submitCode(app, page, '13800000001')
  await fillIn(page, { nickname: '林间' })
  const before = await page.evaluate(() => JSON.parse(localStorage.profile).id)
  await agree(forgotten)
  await page.waitForTimeout(1000)
  expect(await page.evaluate(() => JSON.parse(localStorage.profile).id)).toBe(before)
  expect(await page.locator('[data-page=FILLINFO]').count()).toBe(0)
})

test('a user can return to a window that another one has replaced, even if the server refuses a request', async () => {
  const first = await app.window()
  await signUp(app, first, { mobile: '13800000002', nickname: '远山' })
  await first.route('**/system/app_resume', (route) =>
    route.fulfill({ json: { code: 500, message: '系统繁忙', result: '' } }),
  )
  const second = await first.context().newPage()
  await second.goto(app.origin)
  await home(second).locator('article').first().waitFor()
  await first.getByText('在这里使用').click()
  await second.getByText('在这里使用').waitFor()
})

test('when the user ends teenager mode, only the window in use connects', async () => {
  const other = await app.window()
  await signUp(app, other, { mobile: '13800000004', nickname: '小满' })
  await other.evaluate(() => void (document.hasFocus = () => false)) // Both windows are visible, side by side.
  const used = await other.context().newPage()
  await used.goto(app.origin)
  await used.getByText('我的', { exact: true }).click()
  await used.getByRole('button', { name: '青少年模式' }).click()
  const tap = (name: string) => used.getByRole('button', { name, exact: true }).click()
  await tap('开启青少年模式')
  for (const field of ['请设置监护密码', '请确认监护密码']) await used.getByLabel(field).fill('1234')
  await tap('开启青少年模式')
  await tap('关闭青少年模式')
  await used.getByLabel('关闭青少年模式').fill('1234')
  await tap('关闭青少年模式')
  await used.getByText('编辑资料').waitFor()
  await used.waitForTimeout(1000)
  const notices = [other, used].map((page) => page.getByText('在这里使用').count())
  expect(await Promise.all(notices)).toEqual([1, 0])
})

test("popups still open if the user does not answer the browser's question about notifications", async () => {
  const page = await app.window(() => {
    navigator.permissions.query = async () => ({ state: 'prompt' }) as PermissionStatus
    Notification.requestPermission = () => new Promise(() => {})
  })
  await consent(page)
  await signIn(app, page, '13800000003')
  await fillIn(page, { nickname: '小满' })
  await page.getByText('我已年满18岁').click()
  await page.getByText('我们将申请您的通知权限').waitFor()
  await page.getByRole('dialog').getByRole('button').last().click()
  await page.getByText('消息', { exact: true }).click()
  await page.getByText('官方提醒 谨防诈骗').waitFor()
})
