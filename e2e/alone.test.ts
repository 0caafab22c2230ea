import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { callPage, idOf, ring } from './couple'
import { signUp } from './people'
import { pageOf } from './screen'

const SOON: [number, number] = [100, 200]
const NEVER: [number, number] = [1e8, 1e8]

const NO_CALLS = 'the package @roamhq/wrtc, which connects simulated people, cannot be loaded here'

let app: TestApp
let man: Page

beforeAll(async () => {
  app = await TestApp.start({
    pace: {
      read: SOON,
      type: SOON,
      greet: NEVER,
      pickUp: SOON,
      talk: NEVER,
      match: SOON,
      wait: NEVER,
      stay: NEVER,
      news: NEVER,
      offer: NEVER,
    },
  })
  man = await app.window()
  await signUp(app, man, { mobile: '13800000001', nickname: '阿泽' })
})
afterAll(() => app.close())

/** The large video, scaled down to 60 x 100 pixels. Each pixel is four numbers: red, green, blue, opacity. */
const pixels = () =>
  callPage(man).evaluate((page) => {
    const video = page.querySelector('video')!
    const canvas = Object.assign(document.createElement('canvas'), { width: 60, height: 100 })
    const context = canvas.getContext('2d')!
    context.drawImage(video, 0, 0, 60, 100)
    return [...context.getImageData(0, 0, 60, 100).data]
  })

const brightest = async () => Math.max(...(await pixels()).filter((_, index) => index % 4 < 3))

async function hangUp(): Promise<void> {
  await callPage(man).getByRole('button', { name: '挂断' }).click()
  await man.getByRole('dialog').getByText('立即挂断').last().click()
  await callPage(man).waitFor({ state: 'detached' })
}

test('a man calls a simulated woman, sees her move, and gets messages during and after the call', async (run) => {
  const { accounts, phones } = app.server.world
  const woman = await phones!.partnerFor(accounts.get(await idOf(man))!)
  if (!woman) return run.skip(NO_CALLS)
  // Takes all other women offline, so that she is on the first page of the list.
  for (const other of accounts.values()) if (other.sex === woman.sex) other.always_online = other === woman
  await app.dev('intimacy', { users: [await idOf(man), woman.id], value: 10 })
  await app.dev('account', { id: await idOf(man), coin: 5000 })

  await man.getByRole('tab', { name: '在线' }).click()
  const card = man.locator('[data-page=ROOT] article:visible', { hasText: woman.nickname })
  await card.getByText(woman.nickname).last().click()
  const page = pageOf(man, 'PERSONAL_PAGE')
  await page.getByRole('button', { name: '通话' }).click()
  await man.getByRole('dialog').getByText('视频通话').click()
  await callPage(man)
    .getByText(/^00:\d\d$/)
    .waitFor()

  await expect.poll(brightest).toBeGreaterThan(100)
  const first = await pixels()
  await expect
    .poll(async () => (await pixels()).filter((value, index) => value !== first[index]).length)
    .toBeGreaterThan(500)
  await callPage(man).getByText(`${woman.nickname}:`).waitFor()

  await hangUp()
  const chat = app.server.world.messages.mailbox(await idOf(man)).conversations.get(String(woman.id))!
  await expect.poll(() => chat.unread, { timeout: 10_000 }).toBe(1)
})

test.for([
  [
    'looks for a match',
    async () => {
      await man.getByText('视频匹配').click()
      await man.getByText('开始匹配').click()
    },
  ],
  [
    'answers a call',
    async () => {
      await ring(app, man)
      await callPage(man).getByRole('button', { name: '接听' }).click()
    },
  ],
] as const)('a man who %s sees a simulated woman in a video call', async ([, begin], run) => {
  const { accounts, phones } = app.server.world
  if (!(await phones!.partnerFor(accounts.get(await idOf(man))!))) return run.skip(NO_CALLS)
  await begin()
  await callPage(man)
    .getByText(/^00:\d\d$/)
    .waitFor()
  await expect.poll(brightest).toBeGreaterThan(100)
  await hangUp()
})
