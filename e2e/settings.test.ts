import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { Couple, idOf } from './couple'
import { fillIn, submitCode } from './people'
import { pageOf } from './screen'

let couple: Couple

beforeAll(async () => {
  couple = await Couple.meet(await TestApp.start())
})
afterAll(() => couple.app.close())

const ROSE = 5

/** Opens the message tab, and closes the warning of fraud that it shows the first time. */
async function openMessages(page: Page): Promise<void> {
  await pageOf(page, 'ROOT').getByText('消息', { exact: true }).click()
  await button(page, '我知道了').click()
}
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

test('a man does not see the gifts that a woman hides', async () => {
  const { app, man, woman } = couple
  const { accounts, gifts } = app.server.world
  gifts.give(accounts.get(await idOf(man))!, accounts.get(await idOf(woman))!, ROSE, 1)
  await openMessages(man)
  await pageOf(man, 'ROOT').getByText('小鹿', { exact: true }).last().click()
  /** The total on her wall of gifts, to which a notice in the chat leads. */
  const receivedGifts = async () => {
    await pageOf(man, 'CHAT_DIALOG').getByText('礼物墙').click()
    const total = await pageOf(man, 'GIFT_WALL').getByText('累计收到礼物').textContent()
    await man.goBack()
    return total
  }
  expect(await receivedGifts()).toBe('累计收到礼物: 1个')

  await woman.getByText('我的', { exact: true }).click()
  await pageOf(woman, 'ROOT').getByRole('button', { name: '设置' }).click()
  await pageOf(woman, 'SETTING').getByText('隐私设置').click()
  const hide = pageOf(woman, 'PRIVACY_SETTING').getByRole('switch', { name: '隐藏自己收到的礼物' })
  await hide.click()
  await expect.poll(() => hide.getAttribute('aria-checked')).toBe('true')
  await woman.goBack()
  await pageOf(woman, 'SETTING').waitFor()
  await woman.goBack()

  expect(await receivedGifts()).toBe('累计收到礼物: 0个')
  await man.goBack()
})

test('teenager mode survives a reload and ends only with the right password, and then missed messages arrive', async () => {
  const { app, man, woman } = couple
  const page = () => pageOf(woman, 'TEENAGERS_MODE')
  const type = (field: string, password: string) => page().getByLabel(field).fill(password)
  await woman.getByText('我的', { exact: true }).click()
  await pageOf(woman, 'ROOT').getByRole('button', { name: '青少年模式' }).click()
  await button(woman, '开启青少年模式').click()
  await type('请设置监护密码', '1234')
  await type('请确认监护密码', '4321')
  await button(woman, '开启青少年模式').click()
  await woman.getByText('密码错误~').waitFor()
  await type('请确认监护密码', '1234')
  const [from, to] = [await idOf(man), await idOf(woman)]
  // Just before the mode begins, she opens a chat. The app has to bring her back to the page of the mode. The message
  // comes from a stranger, since the app shows only one banner of the same sender in ten seconds.
  const stranger = app.server.world.addAccount({ nickname: '阿泽', new_flg: false })
  await woman.route('**/adolescent_mode/open', async (route) => {
    await app.dev('message', { from: stranger.id, to, type: 1, content: '在吗' })
    await woman.getByRole('alert').getByText('在吗').click()
    await pageOf(woman, 'CHAT_DIALOG').waitFor()
    await route.continue()
  })
  await button(woman, '开启青少年模式').click()
  await page().getByText('青少年模式已开启', { exact: true }).waitFor()
  await expect.poll(() => app.server.world.messages.mailbox(to).window).toBeNull() // she is disconnected

  await woman.reload()
  await page().getByText('青少年模式已开启', { exact: true }).waitFor()
  await woman.goBack()
  await woman.getByText('再按一次将退出Kivora').waitFor()
  await app.dev('message', { from, to, type: 1, content: '放学了吗' })

  await button(woman, '关闭青少年模式').click()
  await page().getByText('忘记密码?').click()
  await pageOf(woman, 'KEFU_53_VIEW').waitFor()
  await woman.goBack()
  await type('关闭青少年模式', '4321')
  await button(woman, '关闭青少年模式').click()
  await woman.getByText('监护密码错误').waitFor()
  await type('关闭青少年模式', '1234')
  await button(woman, '关闭青少年模式').click()
  await openMessages(woman)
  await pageOf(woman, 'ROOT').getByText('放学了吗').waitFor()
})

test('a user can delete the account with an SMS code, and sign up again with the same phone number', async () => {
  const { app, man, woman } = couple
  const old = await idOf(man)
  await pageOf(woman, 'ROOT').getByText('放学了吗').click()
  await pageOf(woman, 'CHAT_DIALOG').getByRole('button', { name: '聊天设置' }).click()
  await man.getByText('我的', { exact: true }).click()
  await pageOf(man, 'ROOT').getByRole('button', { name: '设置' }).click()
  await pageOf(man, 'SETTING').getByText('账号设置').click()
  await pageOf(man, 'ACCOUNT_SETTING').getByText('注销账号').click()
  await button(man, '确认注销').click()
  await man.getByText('请先确认知晓改行为不可恢复~').waitFor()
  await man.getByRole('checkbox', { name: '我已知晓注销行为不可恢复' }).click()
  await button(man, '确认注销').click()
  const popup = man.getByRole('dialog')
  await popup.getByText('138****0001').waitFor()
  const { code } = await app.dev<{ code: string }>('sms?mobile=13800000001')
  await popup.getByLabel('验证码').fill(code)
  await popup.getByRole('checkbox').click()
  await popup.getByText('确定', { exact: true }).click()
  await pageOf(man, 'ACCOUNT_LOGOUT').getByText('账号已注销').waitFor()
  await pageOf(woman, 'CHAT_DIALOG_SETTING').getByText('加关注').click()
  await pageOf(woman, 'ROOT').waitFor() // her chat with the man has closed, together with its settings

  await pageOf(man, 'ACCOUNT_LOGOUT').getByRole('button', { name: '返回' }).click()
  await button(man, '手机登录注册').click()
  await submitCode(app, man, '13800000001')
  await fillIn(man, { nickname: '新阿泽' })
  expect(await idOf(man)).not.toBe(old)
})
