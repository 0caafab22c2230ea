import { type Page } from 'playwright-core'
import type { TestApp } from './app'

export const agree = (page: Page) => page.getByText('同意', { exact: true }).click()

/** Gives the first privacy consent and waits for the visitor home. */
export async function consent(page: Page): Promise<void> {
  await agree(page)
  await page.locator('[data-page=TOURIST_PAGE]').getByText('推荐').waitFor()
}

/** Goes from the visitor home to the login page. */
export async function openLogin(page: Page): Promise<void> {
  await page.getByText('我的', { exact: true }).click()
  await page.getByText('去登录').click()
}

/** Goes from the visitor home to the consent page of WeChat, which has a window of its own. */
export async function openWeChat(page: Page): Promise<Page> {
  await openLogin(page)
  await page.getByRole('button', { name: '微信登录' }).click()
  const opened = page.waitForEvent('popup')
  await page.getByText('同意并继续').click()
  return opened
}

/** Goes from the visitor home to the login page, and signs in by SMS. */
export async function signIn(app: TestApp, page: Page, mobile: string): Promise<void> {
  await openLogin(page)
  await page.getByText('手机登录注册').click()
  await submitCode(app, page, mobile)
}

export async function submitCode(app: TestApp, page: Page, mobile: string): Promise<void> {
  await page.getByPlaceholder('请输入手机号').fill(mobile)
  await page.getByText('发送验证码').click()
  await page.getByText('验证码发送成功').waitFor()
  const { code } = await app.dev<{ code: string }>(`sms?mobile=${mobile}`)
  await page.getByPlaceholder('请输入验证码').fill(code)
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByText('同意并继续').click()
}

/** Fills in the first profile and waits for the main frame. */
export async function fillIn(page: Page, person: { nickname: string; isWoman?: boolean }): Promise<void> {
  const form = page.locator('[data-page=FILLINFO]')
  await form.getByText('填写基本资料').waitFor()
  if (person.isWoman) await form.getByRole('radio', { name: '女' }).click()
  await form.getByPlaceholder('请输入昵称').fill(person.nickname)
  await form.getByText('完成', { exact: true }).click()
  await page.locator('[data-page=ROOT]').waitFor()
}

/** Signs up a new user, from the first start to the main frame. Closes the notice for minors. */
export async function signUp(
  app: TestApp,
  page: Page,
  person: { mobile: string; nickname: string; isWoman?: boolean },
): Promise<void> {
  await consent(page)
  await signIn(app, page, person.mobile)
  await fillIn(page, person)
  await page.getByText('我已年满18岁').click()
}
