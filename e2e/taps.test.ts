import type { Locator, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { signUp } from './people'

let app: TestApp
let page: Page
beforeAll(async () => {
  app = await TestApp.start()
  page = await app.window()
})
afterAll(() => app.close())

/** Two quick taps on the same spot, whatever lies there the second time. */
async function doubleTap(target: Locator): Promise<void> {
  await target.click({ trial: true })
  const { x, y, width, height } = (await target.boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await Promise.all([tap(), tap()])
  await page.waitForTimeout(800)
}

test('the second tap of a double tap does not press a button that has just appeared, or undo the first tap', async () => {
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  const card = page.locator('[data-page=ROOT] article').first()
  await card.click({ position: { x: 200, y: 12 } })
  // The sheet opens with a button exactly where the user has tapped.
  await doubleTap(page.locator('[data-page=PERSONAL_PAGE]').getByRole('button', { name: '通话' }))
  const sheet = page.getByRole('dialog')
  expect(await sheet.count()).toBe(1)
  await doubleTap(sheet.getByText('我知道了'))
  expect(await sheet.count()).toBe(0)

  await page.goBack()
  await page.getByRole('navigation').getByText('广场').click()
  const heart = page.getByRole('button', { name: '点赞' }).first()
  await doubleTap(heart)
  expect(await heart.getAttribute('aria-pressed')).toBe('true')
})
