import { readdirSync, readFileSync } from 'node:fs'
import { setting } from '@contract/environment'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { consent } from './people'

let app: TestApp
beforeAll(async () => (app = await TestApp.start()))
afterAll(() => app.close())

test('a page whose code was replaced by a new release opens after one tap on the retry button', async () => {
  const page = await app.window()
  await consent(page)
  let isOld = true
  await page.route(/assets\/media-/, (route) => (isOld ? route.fulfill({ status: 404 }) : route.fallback()))
  // The server seems to have a new release with other code files, which the window gets when it is loaded again.
  await page.route(`${app.origin}/`, async (route) => {
    if (route.request().isNavigationRequest()) {
      isOld = false
      return route.fallback()
    }
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replaceAll('/start-', '/start-new-') })
  })

  await page.locator('article [class*=_picture_]').first().click()
  await page.getByText('加载失败,点击重试').click()
  await page.locator('[data-page=IMAGE_VIEWER] img[src*="/files/"]').first().waitFor()
  expect(isOld).toBe(false)
})

test('the built app contains the key that signs requests, but not the secret key of the server', () => {
  const folder = 'dist/app/assets/'
  const code = readdirSync(folder).filter((file) => file.endsWith('.js'))
  const holders = (key: string) => code.filter((file) => readFileSync(folder + file, 'utf8').includes(key))
  expect(holders(setting('REQUEST_KEY'))).toHaveLength(1)
  expect(holders(setting('SERVER_IDENTITY_KEY'))).toEqual([])
})
