import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { FREE } from '../server/im/charge'
import { TestApp } from './app'
import { conversationOf, idOf } from './couple'
import { allowDevices } from './devices'
import { signUp } from './people'
import { chatOf, photo, tabOf } from './screen'

let app: TestApp
let man: Page
let woman: Page

beforeAll(async () => {
  app = await TestApp.start()
  ;[man, woman] = await Promise.all([app.window(), app.window()])
  await Promise.all([
    signUp(app, man, { mobile: '13800000001', nickname: '阿泽' }),
    signUp(app, woman, { mobile: '13800000002', nickname: '小鹿', isWoman: true }),
  ])
})
afterAll(() => app.close())

/** Sends a text. Waits first, since the app accepts only one text a second. */
const send = async (page: Page, text: string) => {
  await page.waitForTimeout(1000)
  await chatOf(page).locator('textarea').fill(text)
  await chatOf(page).getByRole('button', { name: '发送' }).click()
}
const coinsOf = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.profile).userAccount.coin as number)

test('a man greets a woman from her card, she receives the greeting, and he can then write to her', async () => {
  await man.getByRole('tab', { name: '新人' }).click()
  const card = man.getByRole('tabpanel').nth(1).locator('article', { hasText: '小鹿' })
  await card.getByRole('button', { name: '搭讪' }).dblclick()
  await card.getByRole('button', { name: '私信' }).waitFor()

  await woman.getByText('消息', { exact: true }).click()
  await woman.getByText('我知道了').click()
  await tabOf(woman).getByText('阿泽').click()
  await chatOf(woman).getByText('积分').waitFor()

  await card.getByText('小鹿').click()
  const page = man.locator('[data-page=PERSONAL_PAGE]')
  await page.getByText('个人信息').waitFor()
  await page.getByRole('button', { name: '私信' }).click()
  await chatOf(man).locator('textarea').waitFor()
})

test('two users exchange typed and ready-made texts, and the sender sees that a text was read', async () => {
  await send(man, '周末想去看海，一起吗')
  await chatOf(woman).getByText('周末想去看海，一起吗').waitFor()
  await chatOf(man).getByText('已读').first().waitFor()
  await send(woman, '刚下班')
  await chatOf(man).getByText('刚下班').waitFor()

  const received = (text: string) => chatOf(woman).locator('[data-id]').getByText(text).waitFor()
  await chatOf(man).getByRole('button', { name: '在干嘛呢？' }).click()
  await received('在干嘛呢？')
  await man.waitForTimeout(1000)
  await chatOf(man).getByRole('button', { name: '常用语' }).click()
  await man.getByRole('dialog').getByText('和你聊天很开心').click()
  await received('和你聊天很开心')
})

test('the points for answering a message are shown until the time to answer runs out', async () => {
  const { accounts, sending } = app.server.world
  const [from, to] = [accounts.get(await idOf(man))!, accounts.get(await idOf(woman))!]
  const record = sending.make(from, to, { kind: 1, content: '明天有空吗' }, { ...FREE, coin: 9 })
  sending.deliver({ ...record, get_expire_time: new Date(Date.now() + 5000).toISOString() })
  const line = chatOf(woman).getByText('+4.5积分')
  await line.waitFor()
  await line.waitFor({ state: 'detached' })
})

test('a man without coins is asked to recharge, and his text stays in the field until he can send it', async () => {
  const id = await idOf(man)
  await app.dev('account', { id, coin: 0 })
  await send(man, '还在吗')
  await man.getByRole('dialog').getByText('金豆余额不足').first().waitFor()
  await man.keyboard.press('Escape')
  expect(await chatOf(man).locator('textarea').inputValue()).toBe('还在吗')
  await app.dev('account', { id, coin: 500 })
  await man.waitForTimeout(1000)
  await chatOf(man).getByRole('button', { name: '发送' }).click()
  await chatOf(woman).getByText('还在吗').waitFor()
  await expect.poll(() => coinsOf(man)).toBeLessThan(500)
})

test('users who are close enough can send each other stickers, pictures, voice messages and topics', async () => {
  await app.dev('intimacy', { users: [await idOf(man), await idOf(woman)], value: 100 })
  const [bar, received] = [chatOf(man), chatOf(woman)]

  await bar.getByRole('button', { name: '表情', exact: true }).click()
  await bar.getByRole('tab', { name: '表情包1' }).click()
  await bar.locator('button:has(img[src*="/stickers/"]):not([role=tab])').first().click()
  await received.locator('img[src*="/stickers/"]').waitFor()

  // Browsers do not open a file chooser if the tap was too long ago. The test imitates this for the first tap.
  await man.evaluate(() => {
    const { prototype } = HTMLInputElement
    const { click } = prototype
    prototype.click = () => void (prototype.click = click)
  })
  await bar.getByRole('button', { name: '图片' }).click()
  await man.waitForTimeout(1200)
  const chooser = man.waitForEvent('filechooser')
  await bar.getByRole('button', { name: '图片' }).click()
  await (await chooser).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: await man.screenshot() })
  await received.locator('img[src*=".jpg"]').waitFor()

  await bar.getByRole('button', { name: '语音' }).click()
  await bar.getByText('按住说话').hover()
  await man.mouse.down()
  await bar.getByText('手指上滑，取消发送').waitFor()
  await man.waitForTimeout(1200)
  await man.mouse.up()
  await received.getByText(/^\d"$/).waitFor()

  // The popup that leads to the settings opens under the finger, and stays open when the finger is lifted.
  await allowDevices(man, false)
  const { x, y } = (await bar.getByText('按住说话').boundingBox())!
  const browser = await man.context().newCDPSession(man)
  await browser.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: x + 9, y: y + 9 }],
  })
  await man.getByRole('dialog').getByText('去设置').waitFor()
  await man.waitForTimeout(500)
  await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await man.waitForTimeout(500)
  await man.getByRole('dialog').getByText('去设置').click()
  await man.getByRole('dialog').getByText('知道了').click()
  await allowDevices(man, true)

  await bar.getByRole('button', { name: '话题' }).click()
  await received.locator('button[class*=answer]').first().click()
  await bar.getByText(/^答: /).waitFor()

  const [from, to] = [await idOf(woman), await idOf(man)]
  const line = { content: '换个说法吧[试试这句]', click_type: 3, click_name: '周末有空吗' }
  await app.dev('message', { from, to, type: 2, content: '提醒', attr: { to: [line], from: [] } })
  await bar.getByText('试试这句').click()
  const field = bar.locator('textarea')
  await expect.poll(() => field.evaluate((one) => one === document.activeElement)).toBe(true)
  expect(await field.inputValue()).toBe('周末有空吗')
  await field.fill('')
  await app.dev('message', { from, to, type: 16, attr: { option: 'no list: this one cannot be drawn' } })
  await app.dev('message', { from, to, type: 28, attr: { dice: 3, ex: Date.now() / 1000 + 600 } })
  await bar.getByText('掷骰子').click()
  await received.getByText('进行回复').waitFor()
})

test('a man who had too few coins for a picture is asked after a recharge whether to send it', async () => {
  const id = await idOf(man)
  const pictures = chatOf(woman).locator('[data-id] img[src*=".jpg"]')
  const before = await pictures.count()
  await app.dev('account', { id, coin: 0 }) // the app still shows the old balance
  const chooser = man.waitForEvent('filechooser')
  await chatOf(man).getByRole('button', { name: '图片' }).click()
  await (await chooser).setFiles(await photo('red'))
  await man.getByRole('dialog').getByText('金豆余额不足').first().waitFor()
  await man.keyboard.press('Escape')
  await man.getByRole('dialog').waitFor({ state: 'detached' })
  await app.dev('grant', { user: id, type: 1, num: 100 })
  await man.getByRole('dialog').getByText('给小鹿的消息还没有发出').waitFor()
  await man.getByRole('dialog').getByText('确认').click()
  await expect.poll(() => pictures.count()).toBe(before + 1)
})

test('a message that its sender revokes disappears for both users', async () => {
  await send(woman, '说错了')
  await chatOf(man).getByText('说错了').waitFor()
  await chatOf(woman).getByText('说错了').click({ button: 'right' })
  await woman.getByText('撤回', { exact: true }).click()
  await chatOf(man).getByText('说错了').waitFor({ state: 'detached' })
  await chatOf(woman).getByText('说错了').waitFor({ state: 'detached' })
})

test('a message stays unread until it has been on the screen', async () => {
  const [from, to] = [await idOf(woman), await idOf(man)]
  const chat = await conversationOf(app, man, woman)
  const tap = (name: string) => chatOf(man).getByRole('button', { name, exact: true }).click()
  const back = () => man.keyboard.press('Escape')
  const scrollUp = async () => {
    const newest = chatOf(man).locator('[data-id]').last()
    await newest.hover()
    const top = async () => (await newest.boundingBox())!.y
    const before = await top()
    await man.mouse.wheel(0, -300)
    await expect.poll(top).toBeGreaterThan(before + 100)
  }
  for (const [content, cover, uncover] of [
    ['在页面下面', () => tap('聊天设置'), back],
    ['在礼物下面', () => tap('礼物'), back],
    ['在更下面', scrollUp, () => tap('1条新消息')],
  ] as const) {
    await cover()
    await app.dev('message', { from, to, type: 1, content })
    await man.locator('[data-page=CHAT_DIALOG]').getByText(content).waitFor({ state: 'attached' })
    await man.waitForTimeout(300)
    expect(chat.unread, content).toBe(1)
    await uncover()
    await expect.poll(() => chat.unread).toBe(0)
  }
})

test('a user who was offline receives the missed messages once and in order', async () => {
  await man.context().setOffline(true)
  for (const text of ['第一句', '第二句', '第三句']) await send(woman, text)
  await chatOf(woman).getByText('第三句').waitFor()
  await man.context().setOffline(false)
  await chatOf(man).getByText('第三句').waitFor()
  const texts = await chatOf(man)
    .getByText(/^第.句$/)
    .allTextContents()
  expect(texts).toEqual(['第一句', '第二句', '第三句'])
})

test('the message tab shows drafts, and the number of unread messages', async () => {
  await chatOf(man).locator('textarea').fill('写到一半')
  while (await man.locator('[data-page=ROOT][inert]').count()) await man.keyboard.press('Escape')
  await man.getByText('消息', { exact: true }).click()
  await man.getByText('我知道了').click()
  await tabOf(man).getByText('[草稿]').waitFor()
  await tabOf(man).getByText('写到一半').waitFor()
  const unread = async () => Number(await man.getByRole('navigation').getByText(/^\d+$/).textContent())
  const before = await unread()
  await send(woman, '等你哦')
  await expect.poll(unread).toBe(before + 1)
})

test('a user can swipe the row of a conversation to pin or delete it', async () => {
  const rows = tabOf(man).locator('[data-row-open]')
  const row = rows.filter({ hasText: '早上好' })
  const push = async () => {
    const { x, y, width } = (await row.boundingBox())!
    await man.mouse.move(x + width - 30, y + 30)
    await man.mouse.down()
    await man.mouse.move(x + 30, y + 30, { steps: 5 })
    await man.mouse.up()
  }
  await app.dev('message', { from: 1005, to: await idOf(man), type: 1, content: '早上好' })
  await rows.first().getByText('早上好').waitFor()
  await send(woman, '晚点聊')
  await rows.nth(1).getByText('早上好').waitFor()

  await push()
  await row.getByRole('button', { name: '置顶' }).click()
  await rows.first().getByText('早上好').waitFor()
  await push()
  await row.getByRole('button', { name: '删除' }).dblclick()
  await man.waitForTimeout(400)
  await row.getByRole('button', { name: '确认删除' }).click()
  await row.waitFor({ state: 'detached' })
})

test('the message tab leads to visitors and notices, and the banner of a new message opens the chat', async () => {
  await chatOf(woman).getByRole('button', { name: '聊天设置' }).click()
  await woman.locator('[data-page=CHAT_DIALOG_SETTING]').getByText('阿泽').click()
  await woman.locator('[data-page=PERSONAL_PAGE]').getByText('个人信息').waitFor()
  await woman.keyboard.press('Escape')
  await woman.keyboard.press('Escape')

  for (const [entry, page, content] of [
    ['谁看过我', 'RECENT_VISIT', '小鹿'],
    ['系统消息', 'SYSTEM_MESSAGE', '欢迎来到Kivora'],
  ]) {
    await tabOf(man).getByText(entry!).click()
    await man.locator(`[data-page=${page}]`).getByText(content!).waitFor()
    await man.keyboard.press('Escape')
  }
  await tabOf(man).getByRole('button', { name: '更多' }).click()
  await man.getByText('全部已读').click()
  await man.getByRole('navigation').getByText(/^\d+$/).waitFor({ state: 'detached' })

  await man.getByText('首页', { exact: true }).click()
  await send(woman, '看到横幅了吗')
  await man.getByRole('alert').getByText('看到横幅了吗').click()
  await chatOf(man).getByText('看到横幅了吗').waitFor()
  await man.keyboard.press('Escape')
  await chatOf(man).waitFor({ state: 'detached' })
  await man.getByRole('navigation').getByText('消息').click()
})

test('in the settings of a chat, a user can name, pin, follow and block the peer, and clear the history', async () => {
  await tabOf(man).getByText('小鹿').click()
  await chatOf(man).getByRole('button', { name: '聊天设置' }).click()
  const settings = man.locator('[data-page=CHAT_DIALOG_SETTING]')
  await settings.getByText('设置备注名').click()
  const remark = man.getByRole('dialog').getByRole('textbox')
  await remark.fill('不要了')
  await man.mouse.click(20, 640)
  await remark.waitFor({ state: 'detached' })
  await settings.getByText('设置备注名').click()
  expect(await remark.inputValue()).toBe('小鹿')
  await remark.fill('鹿同学')
  await man.getByRole('dialog').getByText('确定').click()
  await settings.getByText('鹿同学').waitFor()
  await settings.getByRole('switch', { name: '置顶聊天' }).click()
  await man.getByText('已置顶').waitFor()
  for (const name of ['上线提醒我', '对TA隐身']) {
    await settings.getByRole('switch', { name }).click()
    await settings.getByRole('switch', { name, checked: true }).waitFor()
  }
  await settings.getByText('加关注').click()
  await settings.getByText('取消关注').waitFor()
  await settings.getByText('清空聊天记录').click()
  await man.getByRole('dialog').getByText('确认').click()
  await settings.getByRole('switch', { name: '拉黑' }).click()
  await man.getByRole('dialog').getByText('确认').last().click()
  await settings.getByRole('switch', { name: '拉黑', checked: true }).waitFor()

  await send(woman, '听得到吗')
  await man.keyboard.press('Escape')
  await chatOf(man).locator('textarea').waitFor()
  expect(await chatOf(man).getByText('第三句').count()).toBe(0)
  expect(await chatOf(man).getByText('听得到吗').count()).toBe(0)
})

test('a word from an input method is cut off at the length limit of the text field', async () => {
  const field = chatOf(man).locator('textarea')
  const inputMethod = await man.context().newCDPSession(man)
  await field.fill('长'.repeat(98))
  for (const text of ['ni', 'nihaoma'])
    await inputMethod.send('Input.imeSetComposition', { text, selectionStart: 0, selectionEnd: 0 })
  await inputMethod.send('Input.insertText', { text: '你好吗' })
  expect((await field.inputValue()).slice(96)).toBe('长长你好')
})
