import { VIDEO } from '@contract/codes'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { TestApp } from './app'
import { callPage, idOf } from './couple'
import { signUp, submitCode } from './people'

let app: TestApp
let man: Page
let ann: Page
let eve: Page

beforeAll(async () => {
  // Without simulated people, who could be matched too.
  app = await TestApp.start({ people: 0 })
  ;[man, ann, eve] = await Promise.all([app.window(), app.window(), app.window()])
  await Promise.all([
    signUp(app, man, { mobile: '13800000001', nickname: '阿泽' }),
    signUp(app, ann, { mobile: '13800000002', nickname: '小鹿', isWoman: true }),
    signUp(app, eve, { mobile: '13800000003', nickname: '小夏', isWoman: true }),
  ])
  for (const woman of [ann, eve]) {
    await app.dev('account', { id: await idOf(woman), real_name_auth: 2 })
    await woman.reload()
  }
  await man.reload() // his home may have been loaded before anybody was there
})
beforeEach(async () => void (await app.dev('account', { id: await idOf(man), coin: 5000 })))
afterAll(() => app.close())

const account = async (page: Page) => app.server.world.accounts.get(await idOf(page))!

async function openMatch(page: Page): Promise<void> {
  await page.locator('[data-page=ROOT] article').first().waitFor()
  await page.getByText('视频匹配').click()
  await page.getByText('开始匹配').click()
  await page.getByText('后台等待').waitFor()
}

async function hangUp(page: Page, ...others: Page[]): Promise<void> {
  await callPage(page).getByRole('button', { name: '挂断' }).click()
  await page.getByRole('dialog').getByText('立即挂断').last().click()
  for (const one of [page, ...others]) await callPage(one).waitFor({ state: 'detached' })
}

test('if two women wait for a match, the man gets one, and the other is told and goes on waiting', async () => {
  await Promise.all([openMatch(ann), openMatch(eve)])
  await ann.getByRole('switch', { name: '摄像头' }).click()
  await eve.getByRole('switch', { name: '摄像头' }).click()
  // The message is only shown for three seconds, so the test starts to look for it now. `waitFor` would go on waiting in
  // the other window, and could block the taps of the next test there.
  const isTold = async (page: Page) => (await page.getByText('手慢了，TA已被别人接走').count()) > 0
  const areTold = () => Promise.all([ann, eve].map(isTold))
  const told = (async () => expect.poll(areTold).toContain(true))()
  await man.getByText('视频匹配').click()
  await man.getByText('开始匹配').click()
  await callPage(man)
    .getByText(/^00:\d\d$/)
    .waitFor()

  const partner = app.server.world.calls.of(await account(man))!.other(await account(man))
  const [taken, left] = partner === (await account(ann)) ? [ann, eve] : [eve, ann]
  await callPage(taken).getByText('摄像头关闭').waitFor()
  await told
  expect(app.server.world.matches.of(await account(left))).toBe(VIDEO)
  await hangUp(man, taken)
  await taken.locator('[data-page=GRAB_CHAT_VIDEO]').waitFor({ state: 'detached' })
  await left.getByText('退出匹配').click()
  await expect.poll(async () => app.server.world.matches.of(await account(left))).toBe(null)
})

test('a man who calls several women can cancel, or close the page and still talk to the one who answers', async () => {
  app.server.world.flips.offer(await account(man))
  let release = () => {}
  let heartbeats = 0
  await man.route('**/video_flip/heartbeat', async (route) => {
    heartbeats++
    await new Promise<void>((resolve) => (release = resolve))
    await route.continue()
  })
  await man.getByText('一键拨打').click()
  await ann.getByText('发起视频通话').waitFor()
  await expect.poll(() => heartbeats).toBe(1)
  await man.getByText('取消拨打').click()
  await man.getByText('一键拨打').waitFor()
  release()
  await ann.getByRole('button', { name: '接听' }).click()
  await ann.getByText('来晚了，对方已取消或正在通话中').waitFor()
  await man.unroute('**/video_flip/heartbeat')

  await man.getByText('一键拨打').click()
  await eve.getByText('发起视频通话').waitFor()
  await man.getByRole('button', { name: '关闭' }).click()
  await man.getByRole('button', { name: '视频速配' }).waitFor()
  await eve.getByRole('button', { name: '接听' }).click()
  for (const page of [man, eve])
    await callPage(page)
      .getByText(/^00:\d\d$/)
      .waitFor()
  await hangUp(eve, man)
  expect(heartbeats).toBe(1)
})

test('a search for a match goes on while the man uses other pages, and ends when he signs out', async () => {
  await openMatch(man)
  await man.getByText('后台等待').click()
  await man.getByText('我的', { exact: true }).click()
  await man.getByRole('button', { name: '匹配中' }).click()
  await man.getByText('正在为你寻找有缘人').waitFor()
  await man.getByText('后台等待').click()
  const me = await account(man)
  expect(app.server.world.matches.of(me)).toBe(VIDEO)

  await man.getByText('设置', { exact: true }).click()
  await man.getByText('退出当前账户').click()
  await man.getByText('伤心离开').click()
  await man.locator('[data-page=LOGIN]').waitFor()
  expect(app.server.world.matches.of(me)).toBe(null)

  await man.getByText('手机登录注册').click()
  await submitCode(app, man, '13800000001')
  await man.locator('[data-page=ROOT]').getByText('视频匹配').waitFor()
  expect(await man.getByRole('button', { name: '匹配中' }).count()).toBe(0)
})
