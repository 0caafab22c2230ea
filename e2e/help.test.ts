import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { consent, openLogin, signUp } from './people'
import { pageOf, photo } from './screen'

interface State {
  reviews: { kind: string; text: string; files: string[] }[]
}

let app: TestApp
let man: Page

beforeAll(async () => {
  app = await TestApp.start()
  man = await app.window()
  await signUp(app, man, { mobile: '13800000001', nickname: '阿泽' })
})
afterAll(() => app.close())

const open = (name: string) => pageOf(man, name)

test('a report with two pictures reaches the reviewers, and a double tap sends it only once', async () => {
  await man.getByRole('tab', { name: '在线' }).click()
  await man.getByRole('tabpanel').nth(2).locator('article').first().click()
  await open('PERSONAL_PAGE').getByRole('button', { name: '更多' }).click()
  await man.getByText('举报', { exact: true }).click()
  const form = open('REPORT')
  await form.getByText('诈骗恶意诱导').click()
  const detail = form.getByPlaceholder('请填写举报详情')
  await detail.fill('让我先交保证金')
  // The keyboard opens and makes the page smaller. The text field must stay in sight.
  await man.setViewportSize({ width: 375, height: 360 })
  await expect.poll(() => detail.boundingBox().then((box) => box!.y + box!.height)).toBeLessThanOrEqual(360)
  await man.setViewportSize({ width: 375, height: 667 })
  const [chooser] = await Promise.all([
    man.waitForEvent('filechooser'),
    form.getByRole('button', { name: '添加图片' }).click(),
  ])
  await chooser.setFiles([await photo('red'), await photo('blue')])
  await form.getByText('提交').dblclick()
  await man.getByText('感谢您的举报,我们会尽快处理').waitFor()
  expect(await detail.inputValue()).toBe('')
  expect(await form.getByRole('button', { name: '删除' }).count()).toBe(0)

  const { reviews } = await app.dev<State>('state')
  expect(reviews.map(({ kind }) => kind)).toEqual(['举报'])
  expect(reviews[0]!.text).toMatch(/诈骗恶意诱导\n让我先交保证金$/)
  expect(reviews[0]!.files.length).toBe(2)
  for (const file of reviews[0]!.files) {
    const reply = await fetch(`${app.origin}/dev/file?address=${encodeURIComponent(file)}`)
    expect(reply.headers.get('content-type')).toBe('image/jpeg')
  }
})

test('customer service answers a visitor in the web chat, and a signed-in user in the app', async () => {
  const visitor = await app.window()
  await consent(visitor)
  await openLogin(visitor)
  await visitor.getByRole('button', { name: '在线客服' }).click()
  const chat = visitor.frameLocator('[data-page=KEFU_53_VIEW] iframe')
  await chat.getByPlaceholder('请输入你的问题').fill('收不到验证码')
  await chat.getByText('发送', { exact: true }).click()
  await chat.getByText('以最新收到的验证码为准').waitFor()

  await man.keyboard.press('Escape')
  await open('PERSONAL_PAGE').waitFor()
  await man.keyboard.press('Escape')
  await open('ROOT').getByText('我的', { exact: true }).click()
  await open('ROOT').getByText('客服中心').click()
  await open('CUSTOMER_SERVICE').getByText('查看更多').click()
  await open('QUESTION_MORE').getByText('怎么注销账号？').click()
  await open('QUESTION_INFO').getByText('冷静期').waitFor()
  for (const left of ['QUESTION_MORE', 'CUSTOMER_SERVICE']) {
    await man.keyboard.press('Escape')
    await open(left).waitFor()
  }

  // Before the first message, the app does not know yet that this is an official account.
  let isLost = true
  await man.route('**/chat/chat_dialog_info', (route) => (isLost ? route.abort() : route.fallback()))
  await open('CUSTOMER_SERVICE').getByText('在线客服').click()
  await open('CHAT_DIALOG').getByRole('button', { name: '聊天设置' }).click()
  const settings = open('CHAT_DIALOG_SETTING')
  await settings.getByText('加载失败,点击重试').waitFor()
  isLost = false
  await settings.getByText('加载失败,点击重试').click()
  await settings.getByRole('switch').first().waitFor()
  expect(await settings.getByRole('switch').count(), 'nothing but 置顶聊天').toBe(1)
  await man.keyboard.press('Escape')

  await open('CHAT_DIALOG').getByRole('textbox').fill('怎么提现')
  await open('CHAT_DIALOG').getByRole('button', { name: '发送' }).click()
  await open('CHAT_DIALOG').getByText('收款人必须和实名认证的是同一个人').waitFor()
})
