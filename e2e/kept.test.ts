import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { conversationOf, idOf } from './couple'
import { signUp } from './people'
import { pageOf, tabOf } from './screen'

/** The folder of pictures from chats. */
const CHAT_PICTURES = '/uploads/2/'

let app: TestApp
let man: Page
let woman: Page
/** If true, uploads get stuck. */
let isStuck = false

const openTab = (page: Page, name: string) => page.getByRole('navigation').getByText(name).click()

async function openChat(page: Page): Promise<void> {
  await openTab(page, '消息')
  await tabOf(page).getByText('小鹿').click()
}

/** Chooses a picture, whose upload then gets stuck. */
async function send(choose: () => Promise<void>, isUnderWay: () => Promise<void>): Promise<void> {
  isStuck = true
  const chooser = man.waitForEvent('filechooser')
  await choose()
  await (await chooser).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: await man.screenshot() })
  await isUnderWay()
}

/** Chooses a picture, and reloads the window during the upload. */
async function reloadWhileSending(
  choose: () => Promise<void>,
  isUnderWay: () => Promise<void>,
): Promise<void> {
  await send(choose, isUnderWay)
  await man.reload()
  isStuck = false
}

beforeAll(async () => {
  app = await TestApp.start()
  ;[man, woman] = await Promise.all([app.window(), app.window()])
  await man.route(/./, (route) =>
    isStuck && route.request().method() === 'PUT' ? undefined : route.fallback(),
  )
  await Promise.all([
    signUp(app, man, { mobile: '13800000001', nickname: '阿泽' }),
    signUp(app, woman, { mobile: '13800000002', nickname: '小鹿', isWoman: true }),
  ])
  const [from, to] = [await idOf(woman), await idOf(man)]
  await app.dev('message', { from, to, type: 1, content: '你好呀' })
  await app.dev('intimacy', { users: [from, to], value: 100 })
  await openTab(man, '消息')
  await man.getByText('我知道了').click()
})
afterAll(() => app.close())

test('a reload loses neither an avatar that is being uploaded nor a recorded voice', async () => {
  const openEditor = async () => {
    await openTab(man, '我的')
    await tabOf(man).getByText('编辑资料').click()
  }
  const editor = pageOf(man, 'EDITPROFILE')
  const recorder = pageOf(man, 'VOICE_RECORD')
  await openEditor()
  await editor.getByRole('button', { name: '去录制' }).click()
  await recorder.getByRole('button', { name: '开始录音' }).click()
  await recorder.getByText('00:06').waitFor()
  await recorder.getByRole('button', { name: '停止录音' }).click()
  await recorder.getByRole('button', { name: '完成' }).waitFor()
  await man.goBack()
  await reloadWhileSending(
    () => editor.getByRole('button', { name: '更换头像' }).click(),
    async () => {
      await man.getByRole('dialog').getByRole('button', { name: '确定' }).click()
      await editor.getByLabel('上传中').waitFor()
    },
  )

  await openEditor()
  await editor.locator('img[src*="/uploads/"]').waitFor()
  await editor.getByRole('button', { name: '继续上传' }).click()
  await recorder.getByRole('button', { name: '完成' }).click()
  await editor.getByText('审核中').waitFor()
  await man.goBack()
})

test('pictures that are being sent during a reload arrive, each once', async () => {
  const choose = () => pageOf(man, 'CHAT_DIALOG').getByRole('button', { name: '图片' }).click()
  const isUnderWay = () => man.getByText('发送中').waitFor()
  await openChat(man)
  await send(choose, isUnderWay)
  await man.keyboard.press('Escape')
  await reloadWhileSending(choose, isUnderWay)
  await openChat(man)
  const pictures = pageOf(man, 'CHAT_DIALOG').locator(`img[src*="${CHAT_PICTURES}"]`)
  await pictures.nth(1).waitFor()
  expect(await pictures.count()).toBe(2)
})

test('a text that the user has begun in one window can be continued in another', async () => {
  const field = (page: Page) => pageOf(page, 'CHAT_DIALOG').locator('textarea')
  const hasDraft = (text: string) =>
    expect.poll(async () => (await conversationOf(app, man, woman)).draft).toBe(text)
  await field(man).fill('周末')
  await hasDraft('周末')
  const second = await man.context().newPage()
  await second.goto(app.origin)
  await openChat(second)
  await expect.poll(() => field(second).inputValue()).toBe('周末')
  await field(second).fill('周末去看海')
  await hasDraft('周末去看海')
  await man.getByText('在这里使用').click()
  await expect.poll(() => field(man).inputValue()).toBe('周末去看海')
})
