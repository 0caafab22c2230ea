import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { idOf } from './couple'
import { signUp } from './people'

let app: TestApp
let page: Page
let id: number

beforeAll(async () => {
  app = await TestApp.start()
  page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  id = await idOf(page)
  await page.getByText('我的', { exact: true }).last().click()
  await page.getByText('我的金豆').click()
  await page.getByText('首充大礼包').waitFor()
  await page.keyboard.press('Escape')
})
afterAll(() => app.close())

const wallet = () => page.locator('[data-page=WALLET]')
const balance = (coins: number) => wallet().getByText(`金豆余额: ${coins}`).waitFor()
const cashier = () => page.frameLocator('iframe')
/** Taps a button on the page of the payment provider, once its sheet has stopped moving. */
async function tap(name: string): Promise<void> {
  await cashier().getByText('确认支付').waitFor()
  const sheet = page.getByRole('dialog').last()
  await sheet.evaluate(async (element) => {
    const moves = element
      .getAnimations({ subtree: true })
      .filter((one) => one.effect!.getComputedTiming().endTime !== Infinity)
    await Promise.all(moves.map(({ finished }) => finished))
  })
  await cashier().getByText(name).click()
}

/** Orders coins for this price. The app then asks how to pay. */
async function order(price: number): Promise<void> {
  await wallet().getByText(`¥ ${price}`, { exact: true }).click()
  await wallet().getByRole('button', { name: '立即充值' }).click()
}

test('a paid order adds coins once, even if a reply gets lost, and a cancelled or abandoned one adds none', async () => {
  await order(6)
  await page.getByText('同意并继续').click()
  await page.getByText('支付宝支付').click()
  await tap('取消支付')
  await page.getByText('支付宝支付失败').waitFor()
  await balance(100)

  await order(6)
  await page.getByText('微信支付').click()
  await tap('确认支付')
  await page.getByText('充值成功').waitFor()
  await balance(160)
  await page.getByText('金豆记录').click()
  const ledger = page.locator('[data-page=COIN_RECORD]')
  await ledger.getByText('+60.0 金豆').waitFor()
  await ledger.getByRole('tab', { name: '支出' }).click()
  await ledger.getByText('暂无数据～').waitFor()
  await page.keyboard.press('Escape')

  // The payment succeeds, but the reply to the payment page gets lost.
  await order(6)
  await page.getByText('微信支付').click()
  await cashier().getByText('确认支付').waitFor()
  await page.route('**/h5/cashier', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await tap('确认支付')
  await balance(220)

  // The window is reloaded during a payment.
  await order(6)
  await page.getByText('微信支付').click()
  await cashier().getByText('确认支付').waitFor()
  const { orders, ledger: rows } = app.server.world
  const trade = new URL(page.frames()[1]!.url()).searchParams.get('trade')!
  await page.reload()
  await expect.poll(() => orders.find(trade)!.state).toBe('closed')
  await page.getByText('我的', { exact: true }).last().click()
  await page.getByText('我的金豆').click()
  await balance(220)
  expect(rows.rowsOf(id, 'coin').map(({ amount }) => amount)).toEqual([60, 60, 100])
})

test('a user who must type or read out a sentence before a recharge can then pay the same order', async () => {
  await app.dev('demand', { user: id, key: 'word_sure' })
  await order(12)
  await page.getByText('同意并继续').click()
  await page.getByText('微信支付').click()
  const dialog = page.getByRole('dialog')
  await dialog.getByPlaceholder('点击输入上方红色文字').fill('我是自愿充值 ')
  await dialog.getByRole('button', { name: '确认' }).click()
  await page.getByText('请完整输入上方红色文字').waitFor()
  await dialog.getByPlaceholder('点击输入上方红色文字').fill('我是自愿充值')
  await dialog.getByRole('button', { name: '确认' }).click()
  await tap('确认支付')
  await balance(345)

  await app.dev('demand', { user: id, key: 'audio_sure' })
  await order(12)
  await page.getByText('支付宝支付').click()
  await dialog.getByText('点击开始录制').click()
  await dialog.getByText('00:03').waitFor()
  await dialog.getByText('点击完成录制').dblclick()
  await dialog.getByText('播放').waitFor()
  await dialog.getByText('确认上传').click()
  await cashier().getByText('确认支付').waitFor()
  expect(app.server.world.reviews.open.map(({ kind }) => kind)).toEqual(['充值确认'])
  await tap('确认支付')
  await balance(470)
})
