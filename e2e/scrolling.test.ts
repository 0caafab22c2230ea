import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { idOf } from './couple'
import { flick } from './flick'
import { signUp } from './people'
import { chatOf, tabOf } from './screen'

let app: TestApp
let man: Page

beforeAll(async () => {
  app = await TestApp.start()
  man = await app.window()
  await signUp(app, man, { mobile: '13800000001', nickname: '阿泽' })
})
afterAll(() => app.close())

async function scroll(distance: number): Promise<void> {
  await man.mouse.move(180, 400)
  await man.mouse.wheel(0, distance)
}

test('a list goes on after a page without new people, and the lists of other tabs load nothing', async () => {
  const asked: string[] = []
  await man.route('**/user_recommend', (route) => {
    const request = route.request().postDataJSON() as { page: number; type: number } | null
    if (!request?.page) return route.continue()
    asked.push(`${request.type}/${request.page}`)
    // In place of the second page, the server sends the first page again.
    return route.continue({
      postData: JSON.stringify({ ...request, page: request.page === 2 ? 1 : request.page }),
    })
  })
  const list = man.getByRole('tabpanel').first()
  await list.locator('article').nth(9).waitFor()
  const pagesAfterScrolling = async () => {
    await scroll(900)
    return asked.slice(0, 2)
  }
  await expect.poll(pagesAfterScrolling, { interval: 100 }).toEqual(['0/2', '0/3'])
  expect(asked.filter((page) => !page.startsWith('0/'))).toEqual([])
})

test('once one failed picture can be loaded again, the others are loaded, too', async () => {
  let isTapped = false
  await man.route('**/files/**', (route) => (isTapped ? route.continue() : route.abort()))
  await man.reload()
  const cards = man.getByRole('tabpanel').first().locator('article')
  const lost = cards.first().locator('[class*=failed]')
  await lost.first().waitFor()
  await expect.poll(() => cards.nth(1).locator('[class*=failed]').count()).toBeGreaterThan(0)
  await lost.first().click()
  isTapped = true // only now: if another picture loaded before the tap, none would be left to tap
  // Some pictures fail only now. They are loaded again once a new picture, further down, has loaded.
  const lostAfterScrolling = async () => {
    await scroll(100)
    return cards.locator('[class*=failed]:visible').count()
  }
  await expect.poll(lostAfterScrolling, { interval: 500 }).toBe(0)
})

test('a flick scrolls a long chat by fewer than 45 messages, even while older ones are loaded', async () => {
  const { world } = app.server
  const [me, friend] = [world.accounts.get(await idOf(man))!, world.accounts.get(1005)!]
  for (let number = 1; number <= 400; number++)
    world.sending.deliver(world.sending.make(friend, me, { kind: 1, content: `第${number}条` }))
  await man.getByRole('navigation').getByText('消息').click()
  await man.getByText('我知道了').click()
  await man.getByText('第400条', { exact: true }).click()
  const chat = chatOf(man)
  await chat.getByText('第400条').waitFor()
  await man.waitForTimeout(500)
  /** The number of the first message in sight. */
  const top = () =>
    chat.locator('[data-id]').evaluateAll((rows) => {
      const row = rows.find((one) => one.getBoundingClientRect().bottom > 240)
      return Number(/\d+(?=条)/.exec(row!.textContent!)![0])
    })
  const passed = []
  for (let times = 0; times < 4; times++) {
    const before = await top()
    await flick(man, 'down')
    await man.waitForTimeout(2000)
    passed.push(before - (await top()))
  }
  expect(Math.max(...passed), passed.join()).toBeLessThan(45)
  expect(Math.max(...passed), passed.join()).toBeGreaterThan(5)
})

test('the list of conversations is drawn after it was scrolled quickly', async () => {
  const { world } = app.server
  const me = world.accounts.get(await idOf(man))!
  for (const friend of [...world.accounts.values()].filter(({ id }) => id !== me.id).slice(0, 60))
    world.sending.deliver(world.sending.make(friend, me, { kind: 1, content: '在吗' }))
  await man.reload()
  await man.getByRole('navigation').getByText('消息').click()
  await tabOf(man).getByText('在吗').first().waitFor()
  const shown = () =>
    tabOf(man)
      .locator('[data-row-open]')
      .evaluateAll((rows) => rows.filter((row) => row.getBoundingClientRect().top < 600).length)
  const seen = await tabOf(man)
    .locator('[data-row-open]')
    .first()
    .evaluate(async (row) => {
      let list = row.parentElement!
      while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement!
      for (let frame = 0; frame < 20; frame++) {
        list.scrollTop += 150
        await new Promise(requestAnimationFrame)
      }
      return list.scrollTop
    })
  expect(seen).toBeGreaterThan(2000)
  await expect.poll(shown).toBeGreaterThan(5)
})
