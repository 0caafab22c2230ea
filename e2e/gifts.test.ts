import type { Page, Request, Route } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { Couple, idOf } from './couple'
import { chatOf } from './screen'

let app: TestApp
let man: Page
let woman: Page

beforeAll(async () => {
  app = await TestApp.start()
  ;({ man, woman } = await Couple.meet(app))
  await app.dev('account', { id: await idOf(man), coin: 500 })
  await openChat(man, woman)
  await openChat(woman, man)
})
afterAll(() => app.close())

/** Opens a chat by tapping the banner of a new message. */
async function openChat(page: Page, peer: Page): Promise<void> {
  await app.dev('message', { from: await idOf(peer), to: await idOf(page), type: 1, content: '在吗' })
  await page.getByRole('alert').getByText('回复').click()
  await chatOf(page).locator('textarea').waitFor()
}

const effect = (page: Page, name: string) => page.getByRole('img', { name, exact: true })
const coins = async () => app.server.world.accounts.get(await idOf(man))!.coin

async function openPanel(): Promise<void> {
  await chatOf(man).getByRole('button', { name: '礼物' }).click()
  await man.getByRole('tab', { name: '礼物' }).waitFor()
}

test('a double tap gives and charges a gift only once, and both users see its animation', async () => {
  await openPanel()
  await man.getByRole('button', { name: /^玫瑰/ }).click()
  await man.getByRole('button', { name: '赠送数量' }).click()
  await man.getByRole('menuitemradio', { name: '十全十美' }).click()
  await man.getByRole('button', { name: '赠送', exact: true }).dblclick()
  await Promise.all([man, woman].map((page) => effect(page, '玫瑰x10').waitFor()))
  await Promise.all([man, woman].map((page) => effect(page, '玫瑰x10').waitFor({ state: 'detached' })))
  expect(await chatOf(man).getByText('玫瑰x10').count()).toBe(1)
  await expect.poll(() => chatOf(woman).getByText('玫瑰x10').count()).toBe(1)
  expect(await chatOf(woman).getByText('50.0积分').count()).toBe(1)
  expect(await coins()).toBe(400)
  await man.getByRole('button', { name: /400\s*充值/ }).waitFor({ timeout: 5000 })
})

test('an owned gift costs no coins, and once it is used up, no other gift is selected', async () => {
  app.server.world.knapsack.add(await idOf(man), 2, 1, Date.now())
  app.server.world.knapsack.add(await idOf(man), 4, 1, Date.now())
  await man.goBack()
  await openPanel()
  await man.getByRole('tab', { name: '背包' }).click()
  await man.getByRole('button', { name: /^棒棒糖/ }).click()
  await man.getByRole('button', { name: '赠送', exact: true }).click()
  await man.getByRole('button', { name: /^棒棒糖/ }).waitFor({ state: 'detached' })
  await man.waitForTimeout(1100)
  await man.getByRole('button', { name: '赠送', exact: true }).click()
  expect(await man.getByRole('button', { name: /^元气奶茶/ }).getAttribute('aria-pressed')).toBe('false')
  await chatOf(woman).getByText('送你背包礼物').waitFor()
  expect(await coins()).toBe(400)
})

test('a broken gift animation does not prevent the next one from playing', async () => {
  const [from, to] = [await idOf(man), await idOf(woman)]
  const send = (name: string, svg_link: string) => {
    const attr = { name, num: 1, price: 1, link: '/files/gifts/star.webp', svg_link }
    return app.dev('message', { from, to, type: 11, content: '[礼物]', attr })
  }
  await send('空', '')
  await send('坏', '/files/gifts/star.webp')
  await send('缺', '/files/effects/none.svga')
  await send('外', 'https://example.com/files/effects/pop.svga')
  await send('好', '/files/effects/pop.svga')
  await effect(woman, '好x1').waitFor()
  await effect(woman, '好x1').waitFor({ state: 'detached' })
})

test('both users see a blind box in their chat, and its page lists the chances of all prizes', async () => {
  await man.getByRole('tab', { name: '礼物' }).click()
  await man.getByRole('button', { name: /幸运盲盒/ }).click()
  await man.getByRole('button', { name: '赠送', exact: true }).click()
  await Promise.all([man, woman].map((page) => chatOf(page).getByText('幸运盲盒').waitFor()))
  expect(await coins()).toBe(380)

  await woman.goBack()
  await woman.getByText('消息', { exact: true }).click()
  await woman.getByText('我知道了').click()
  await woman.getByText('系统消息').click()
  await woman.getByText('看看有什么').click()
  const page = woman.locator('[data-page=GIFT_BLIND_BOX]')
  await page.getByRole('row', { name: '心动口红 99 5' }).waitFor()
  await page
    .getByText(/拆出稀有礼物/)
    .first()
    .waitFor()
  await page.getByRole('tab', { name: '星愿盲盒' }).click()
  await page.getByRole('row', { name: '童话城堡 5000 1' }).waitFor()
  expect(await page.getByRole('row', { name: /心动口红/ }).count()).toBe(0)
})

test('if a man tries again to give a gift, requests of the first try that arrive late are not charged', async () => {
  const orders: Request[] = []
  await man.route('**/gift/give', (route) => (orders.push(route.request()), route.abort()))
  const give = () => man.getByRole('button', { name: '赠送', exact: true }).click()
  await man.getByRole('button', { name: /^小心心/ }).click()
  await give()
  await man.getByText('网络连接失败').waitFor()
  await man.unroute('**/gift/give')
  await give()
  await chatOf(man).getByText('小心心x1').waitFor()
  for (const order of orders)
    await fetch(order.url(), { method: 'POST', headers: order.headers(), body: order.postData() })
  expect([orders.length, await coins()]).toEqual([3, 379])
})

test('a gift whose replies get lost is given only once, even if the man tries again', async () => {
  const loseReply = async (route: Route) => {
    await route.fetch()
    await route.abort()
  }
  await man.route('**/gift/give', loseReply)
  const give = () => man.getByRole('button', { name: '赠送', exact: true }).click()
  await man.getByText('网络连接失败').waitFor({ state: 'hidden' }) // the toast of the previous test
  await give()
  await man.getByText('网络连接失败').waitFor()
  await man.unroute('**/gift/give')
  await give()
  await man.getByText('刚才的礼物已经送达').waitFor()
  await expect.poll(() => chatOf(man).getByText('小心心x1').count()).toBe(2)
  expect(await coins()).toBe(378)
})
