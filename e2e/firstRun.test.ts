import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { agree, consent, fillIn, openLogin, openWeChat, signIn, signUp, submitCode } from './people'

let app: TestApp
beforeAll(async () => void (app = await TestApp.start()))
afterAll(() => app.close())

const profileOf = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('profile') ?? '{}'))

/** Whether a file is still in the cache of the browser. */
const isKept = (page: Page, address: string) =>
  page.evaluate(
    (address) =>
      fetch(address, { cache: 'only-if-cached', mode: 'same-origin' }).then(
        ({ ok }) => ok,
        () => false,
      ),
    address,
  )

test('a visitor can see people, hear their voices and filter them by age, but must sign in for more', async () => {
  const page = await app.window()
  await page.getByText('不同意并退出APP').waitFor()
  await page.context().setOffline(true)
  await agree(page)
  await page.locator('[data-page=LAUNCH]').getByText('当前网络不可用,请检查您的网络哦').waitFor()
  await page.context().setOffline(false)
  const cards = page.locator('[data-page=TOURIST_PAGE] article')
  await cards.first().waitFor()

  await page
    .getByRole('button', { name: /语音介绍/ })
    .first()
    .click()
  await page.getByRole('button', { name: /语音介绍/, pressed: true }).waitFor()

  await page.getByRole('button', { name: '筛选' }).click()
  const [request] = await Promise.all([
    page.waitForRequest(/tourist\/recommend/),
    (async () => {
      await page.getByText('38~45岁').click()
      await page.getByText('确认', { exact: true }).click()
    })(),
  ])
  expect(request.postDataJSON()).toMatchObject({ page: 1, birth: 4, type: 0 })

  await cards.first().click({ position: { x: 200, y: 20 } })
  await page.getByText('登录后开启更多功能').waitFor()
})

test('a user signs up by SMS, stays signed in after a reload, and leaves no private data after signing out', async () => {
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '林间' })
  const home = page.locator('[data-page=ROOT]')
  await home.locator('article').first().waitFor()
  for (const tab of ['广场', '速配']) await home.getByText(tab, { exact: true }).click()
  await page.getByText('发起匹配, 寻找有缘人....').waitFor()
  await page.goBack()
  await home.getByText('消息', { exact: true }).click()
  await page.getByText('官方提醒 谨防诈骗').waitFor()
  await page.getByText('我知道了').click()

  await page.reload()
  await home.locator('article').first().waitFor()

  await home.getByText('我的', { exact: true }).click()
  await home.getByText('设置', { exact: true }).click()
  const portrait = await page.evaluate(
    () => performance.getEntriesByType('resource').find(({ name }) => name.includes('/files/people/'))!.name,
  )
  expect(await isKept(page, portrait)).toBe(true)
  await page.getByText('退出当前账户').click()
  await page.getByText('伤心离开').click()
  await page.getByText('手机登录注册').waitFor()
  const left = await profileOf(page)
  expect(left).toMatchObject({ token: null, id: null, userInfo: null, userAccount: null, im_sig: null })
  expect(left.hasAgreeFirsttimePrivacy).toBe(true)
  await expect.poll(() => isKept(page, portrait), { timeout: 20_000 }).toBe(false)

  await page.getByText('手机登录注册').click()
  await submitCode(app, page, '13800000002')
  await fillIn(page, { nickname: '小满', isWoman: true })
  expect((await profileOf(page)).userInfo.nickname).toBe('小满')
})

test('users can sign in through WeChat, or through the phone carrier if a developer has switched it on', async () => {
  const page = await app.window()
  await consent(page)
  await agree(await openWeChat(page))
  await page.locator('[data-page=FILLINFO]').waitFor()

  const next = await page.context().newPage()
  await page.close()
  await next.goto(`${app.origin}/dev`)
  await next.getByLabel('在登录页模拟运营商').check()
  await next.goto(app.origin)
  await openLogin(next)
  await next.getByText('一键登录').waitFor()
  await next.getByRole('checkbox', { name: '我已同意' }).check()
  await next.getByText('一键登录').click()
  await next.locator('[data-page=FILLINFO]').waitFor()
})

test('a user who signs in elsewhere is signed out in the first window', async () => {
  const first = await app.window()
  await signUp(app, first, { mobile: '13800000003', nickname: '远山' })
  const second = await app.window()
  await consent(second)
  await signIn(app, second, '13800000003')
  await second.locator('[data-page=ROOT]').waitFor()

  await first.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await first.getByText('手机登录注册').waitFor()
  await second.locator('[data-page=ROOT] article').first().waitFor()
})

test('the app closes if a visitor refuses the consent, or presses the back key twice', async () => {
  const refusing = await app.window()
  await refusing.getByText('不同意并退出APP').click()
  await refusing.getByText('Kivora 已关闭').waitFor()

  const page = await app.window()
  await consent(page)
  await page.clock.setFixedTime(Date.now()) // on a busy machine, the second press could otherwise come too late
  await page.goBack()
  await page.getByText('再按一次将退出Kivora').waitFor()
  await page.locator('[data-page=TOURIST_PAGE]').waitFor()
  await page.goBack()
  await page.getByText('Kivora 已关闭').waitFor()
})
