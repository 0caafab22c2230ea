import { fileURLToPath } from 'node:url'
import type { Page } from 'playwright-core'
import { build } from 'vite'
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest'
import { TestApp } from './app'
import { idOf } from './couple'
import type { doors } from './doorsPage'
import { signUp } from './people'

declare const window: Window & { doors: typeof doors }

/** Pages that show nothing but their titles. */
const EMPTY = ['BLIND_BOX', 'CUSTOMER_SERVICE_DIALOG']

let app: TestApp
let page: Page

/** Builds the app with `doorsPage.ts`, which can open its pages and popups. */
async function buildWithDoors(outDir: string): Promise<void> {
  const doors = fileURLToPath(new URL('doorsPage.ts', import.meta.url))
  const transform = (code: string, id: string) =>
    id.endsWith('/app/main.tsx') ? `${code}\nimport ${JSON.stringify(doors)}` : null
  await build({
    logLevel: 'error',
    build: { outDir: `../${outDir}` },
    plugins: [{ name: 'doors', transform }],
  })
}

beforeAll(() => buildWithDoors('dist/doors'))
/** Each run needs a new server: the test leaves a ringing call behind, and payments that must be confirmed. */
beforeEach(async () => {
  app = await TestApp.start({ appDir: 'dist/doors' })
  page = await app.window()
  await page.locator('[data-page=LAUNCH] img').waitFor()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  const user = await idOf(page)
  await app.dev('grant', { user, type: 1, num: 5000 })
  await app.dev('agent', { user })
})
afterEach(() => app.close())

test('all pages and popups open, and all but two pages show content', { timeout: 300_000 }, async () => {
  const problems: string[] = []
  let current = ''
  const tell = (what: unknown) => problems.push(`${current}: ${what}`)
  page.on('console', (message) => message.type() === 'error' && tell(message.text()))
  page.on('pageerror', tell)

  for (const name of await page.evaluate(() => window.doors.names)) {
    current = name
    try {
      await page.evaluate((name) => window.doors.open(name), name)
      const content = await page.waitForFunction(
        (isEmpty) => (isEmpty ? window.doors.content() === '' : window.doors.content()),
        EMPTY.includes(name),
        { timeout: 20_000 },
      )
      if (String(await content.jsonValue()).includes('加载失败')) tell('could not load')
    } catch (error) {
      tell(error)
    }
    await page.evaluate(() => window.doors.close())
  }
  expect(problems).toEqual([])
})
