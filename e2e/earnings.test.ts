import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { Account } from '../server/account'
import { TestApp } from './app'
import { idOf } from './couple'
import { agree, consent, fillIn, openWeChat } from './people'
import { pageOf } from './screen'

const PHONE = '13800000007'

let app: TestApp
let page: Page
let user: Account

/** The woman signs up through WeChat, so that her account has no phone number yet. */
beforeAll(async () => {
  app = await TestApp.start()
  page = await app.window()
  await consent(page)
  await agree(await openWeChat(page))
  await fillIn(page, { nickname: '小鹿', isWoman: true })
  await page.getByText('我已年满18岁').click()
  user = app.server.world.accounts.get(await idOf(page))!
  await app.dev('grant', { user: user.id, type: 2, num: 1200, id: 0, envelope: 0 })
  await page.getByText('我的', { exact: true }).last().click()
  await page.getByText('120.0 元').waitFor()
})
afterAll(() => app.close())

const open = (name: string) => pageOf(page, name)
const dialog = () => page.getByRole('dialog').last()
const back = () => page.keyboard.press('Escape')

test('points are exchanged for coins only once, even after a double tap or a lost reply', async () => {
  await page.getByText('我的收益').click()
  const points = open('MALE_EXCHANGE')
  await points.getByText('50 金豆').click()
  await dialog().getByRole('button', { name: '支付50积分' }).dblclick()
  await points.getByText('1150.0').waitFor()

  // The replies to all requests get lost, also to repeated ones.
  const path = '**/exchange/coin'
  await page.route(path, (route) => route.fetch().then(() => route.abort()))
  await points.getByText('50 金豆').click()
  await dialog().getByRole('button', { name: '支付50积分' }).click()
  const records = open('EXCHANGE_RECORD')
  await expect.poll(() => records.getByText('兑换完成').count(), { timeout: 30_000 }).toBe(2)
  await page.unroute(path)
  await back()
  await points.getByText('1100.0').waitFor()
  expect([user.score, user.coin]).toEqual([1100, 200])
  await points.getByText('积分记录').click()
  await open('SCORE_RECORD').getByRole('tab', { name: '支出' }).click()
  await expect
    .poll(() => open('SCORE_RECORD').getByText('-50.0 积分').filter({ visible: true }).count())
    .toBe(2)
  await back()
})

test('a withdrawal needs a phone number, the person and name checks, and an account, and its progress is shown', async () => {
  const { world } = app.server
  const sms = async () => (await app.dev<{ code: string }>(`sms?mobile=${PHONE}`)).code
  const points = open('MALE_EXCHANGE')
  const choose = () => points.getByText('50 红包', { exact: true }).click()
  await choose()
  await page.getByText('请先去我的认证中心绑定手机号').waitFor()
  await back()
  await open('ROOT').getByText('我的认证').click()
  await open('AUTHENTICATION').getByText('未绑定').click()
  const binding = open('BIND_PHONE')
  await binding.getByPlaceholder('输入手机号').fill(PHONE)
  await binding.getByRole('button', { name: '发送验证码' }).click()
  await binding.getByText(/^\d+s$/).waitFor()
  await binding.getByPlaceholder('请填写手机验证码').fill(await sms())
  await binding.getByRole('button', { name: '绑定' }).dblclick()
  await binding.getByText('138****0007').waitFor()
  await binding.getByRole('button', { name: '返回' }).click()
  await open('AUTHENTICATION').getByText('已绑定').waitFor()
  await back()

  await open('ROOT').getByText('我的收益').click()
  await choose()
  await dialog().getByText('去认证').click()
  await open('AUTHENTICATION').waitFor()
  const passed = { real_name_auth: 2, real_person_auth: 2 }
  Object.assign(user, passed)
  world.signal(user.id, 'user_change_signal', { type: 1, data: passed })
  await back()

  await expect.poll(async () => (await choose(), open('EXCHANGE_APPLY').count())).toBe(1)
  const form = open('EXCHANGE_APPLY')
  const confirm = () => form.getByRole('button', { name: '确认兑换' }).click()
  await confirm()
  await page.getByText('请先阅读同意协议哦~').waitFor()
  await form.getByText('我已阅读并同意签署').click()
  await form.getByPlaceholder('请输入支付宝账号').fill('xiaolu@example.com')
  await form.getByPlaceholder('请输入支付宝账户绑定的真实姓名').fill('王小鹿')
  await confirm()
  await page.getByText('请填写手机验证码', { exact: true }).waitFor()
  await form.getByRole('button', { name: '发送验证码' }).click()
  await form.getByText(/^\d+s$/).waitFor()
  await form.getByPlaceholder('请填写手机验证码').fill(await sms())
  await confirm()
  await dialog().getByText('30.0').waitFor()
  world.reviews.delay = 60_000
  await dialog().getByRole('button', { name: '确认' }).dblclick()
  await page.getByText('已提交兑换申请').waitFor()
  await page.getByRole('button', { name: '我知道了' }).click()
  await points.getByText('570.0').waitFor()
  expect(world.exchanges.payees.get(user.id)).toEqual({ account: 'xiaolu@example.com', real_name: '王小鹿' })

  await points.getByText('查看兑换记录').click()
  const records = open('EXCHANGE_RECORD')
  for (const state of ['审核中', '兑换中']) {
    await records.getByText(state).waitFor()
    world.reviews.decide(world.reviews.open[0]!.id, true)
  }
  await records.getByText('兑换完成').nth(2).waitFor()
  expect(world.exchanges.of(user)).toHaveLength(3)
  await back()
  await back()
})

test('a woman is told that the weekly pool is open, and gets her share only once', async () => {
  const { ledger } = app.server.world
  ledger.change(user, { score: 200, purpose: 'gift' }, '收到礼物')
  await app.dev('pool', {})
  await dialog().getByText('去瓜分').click()
  const pool = open('TREASURY')
  await pool.getByText('金库开启中').waitFor()
  await pool.getByRole('button', { name: '立即瓜分' }).dblclick()
  await dialog().getByText('成功瓜分上周金库').waitFor()
  await dialog().getByText('开心收下').click()
  await pool.getByText('本周已瓜分').waitFor()
  const [share, ...others] = ledger.rowsOf(user.id, 'score').filter(({ tip }) => tip === '瓜分[上周金库]')
  expect(others).toEqual([])
  await pool.getByText(`瓜分金库获得${share!.amount}积分奖励`).first().waitFor()
})
