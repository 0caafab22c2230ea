import type { Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { TestApp } from './app'
import { callPage, conversationOf, Couple, idOf } from './couple'
import { consent, signIn, submitCode } from './people'
import { chatOf, pageOf, tabOf } from './screen'

let app: TestApp
let couple: Couple
let man: Page
let woman: Page

/** Keeps count of the devices that a page has open. */
function watchDevices() {
  const tracks: MediaStreamTrack[] = []
  Object.assign(window, { openDevices: () => tracks.filter((track) => track.readyState === 'live').length })
  const { mediaDevices } = navigator
  const open = mediaDevices.getUserMedia.bind(mediaDevices)
  mediaDevices.getUserMedia = async (constraints) => {
    const stream = await open(constraints)
    tracks.push(...stream.getTracks())
    return stream
  }
}
const openDevices = (page: Page) =>
  page.evaluate(() => (window as unknown as { openDevices(): number }).openDevices())

const write = async (from: Page, to: Page, content: string) =>
  app.dev('message', { from: await idOf(from), to: await idOf(to), type: 1, content })

/** How many messages of the woman the man has not read. */
const unread = async () => (await conversationOf(app, man, woman)).unread

/** Waits until these pages show no call, and use no camera or microphone. */
async function expectOver(...pages: Page[]) {
  await couple.over(...pages)
  for (const page of pages) await expect.poll(() => openDevices(page)).toBe(0)
}

/** Opens a notice that leads to the beauty page. */
async function notify(page: Page) {
  const link = { jump_router: 'EFFECTS_BEAUTY_SETTING', jump_desc: '设置美颜', jump_type: 1 }
  const data = { title: '美颜', content: '更美的你', ...link }
  await app.dev('signal', { to: await idOf(page), type: 'common_remind', data })
}

beforeAll(async () => {
  app = await TestApp.start()
  couple = await Couple.meet(app, watchDevices)
  ;({ man, woman } = couple)
})
beforeEach(async () => void (await app.dev('account', { id: await idOf(man), coin: 5000 })))
afterAll(() => app.close())

test('two users see each other in a video call, can write, and can minimise the call and return to it', async () => {
  await couple.place('视频通话')
  await write(woman, man, '等我一下')
  await couple.tap(woman, '接听')
  await callPage(man).getByText('小鹿:等我一下').waitFor()
  for (const page of [man, woman])
    await page.waitForFunction(() => {
      const pictures = [...document.querySelectorAll<HTMLVideoElement>('[data-page=CALL_MAIN_PAGE] video')]
      return pictures.length === 2 && pictures.every((video) => video.videoWidth > 0 && !video.paused)
    })

  await callPage(woman).getByPlaceholder('聊点什么...').fill('听得到吗')
  await woman.keyboard.press('Enter')
  await callPage(man).getByText('小鹿:听得到吗').waitFor()
  await expect.poll(unread).toBe(0)

  await callPage(man).getByRole('button', { name: '最小化' }).click()
  await man.locator('[data-page=PERSONAL_PAGE]').getByText('个人信息').waitFor()
  await man.getByRole('button', { name: '返回通话' }).click()
  for (const shown of [/^00:\d\d$/, '小鹿:听得到吗']) await callPage(man).getByText(shown).waitFor()

  await callPage(man).getByRole('button', { name: '最小化' }).click()
  await man.getByRole('button', { name: '返回通话' }).waitFor()
  await notify(man)
  await man.getByText('设置美颜').click()
  const beautyPage = man.locator('[data-page=EFFECTS_BEAUTY_SETTING]')
  await beautyPage.locator('video').waitFor()
  expect(await openDevices(man), 'no second camera opens').toBe(2)
  await man.getByRole('button', { name: '返回通话' }).click()
  await beautyPage.waitFor({ state: 'detached' })

  await couple.hangUp(man)
  await expectOver(man, woman)
})

test('both users find a past call in their call history and chat, and the woman can invite the man to another', async () => {
  for (const page of [man, woman]) {
    await page.getByText('消息', { exact: true }).last().click()
    await page.getByRole('dialog').getByText('我知道了').click()
    await page.getByText('最近通话').click()
    await page.getByRole('tab', { name: '全部通话' }).dispatchEvent('click') // a banner may lie over it
    const call = page.locator('[data-page=CALL_RECORD] article', { hasText: '通话时长' })
    await call.getByRole('button', { name: '聊天' }).click()
    await page.locator('[data-page=CHAT_DIALOG]').getByText('通话时长').waitFor()
  }
  await woman.locator('[data-page=CHAT_DIALOG]').getByText('通话时长').click()
  await woman.getByRole('dialog').getByText('邀请视频通话').click()
  await callPage(man).getByText('本次通话将收费:30金豆/分钟').waitFor()
  await write(woman, man, '不方便就算了')
  await man.locator('[data-page=CHAT_DIALOG]').getByText('不方便就算了').waitFor({ state: 'attached' })
  await couple.tap(man, '挂断')
  await expectOver(man, woman)
  expect(await unread(), 'the call has covered the chat, and then closed it').toBe(1)
  await man.getByText('首页', { exact: true }).click()
})

test('a voice call opens no camera', async () => {
  await couple.connect('语音通话')
  expect([await openDevices(man), await openDevices(woman)]).toEqual([1, 1])
  await couple.hangUp(woman)
  await expectOver(man, woman)
})

test('a woman who has to record a video can do so during a call, and the camera is never open twice', async () => {
  const id = await idOf(woman)
  const checks = { real_name_auth: 2, real_person_auth: 2 }
  Object.assign(app.server.world.accounts.get(id)!, checks)
  await app.dev('signal', { to: id, type: 'user_change_signal', data: { type: 1, data: checks } })
  await app.dev('rule_video', { id })
  const dialog = woman.getByRole('dialog')
  const begin = dialog.getByRole('button', { name: '开始认证' })
  await begin.waitFor()
  await couple.place('视频通话')
  await couple.tap(woman, '挂断')
  await expectOver(man, woman)
  await begin.click() // the call has not taken the popup away
  const tap = (name: string) => pageOf(woman, 'CAMERA').getByRole('button', { name }).click()
  await expect.poll(() => openDevices(woman)).toBe(2)
  for (const [state, devices] of [['hidden', 0] as const, ['visible', 2] as const]) {
    await woman.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
    await expect.poll(() => openDevices(woman)).toBe(devices)
  }
  await couple.connect()
  expect(await openDevices(woman), 'the page has closed its camera').toBe(2)
  await couple.tap(woman, '最小化')
  await tap('开始录制')
  expect(await openDevices(woman), 'the page has opened only a microphone').toBe(3)
  await couple.hangUp(man)
  await couple.over(man)
  await woman.waitForTimeout(1000)
  await tap('停止录制')
  await couple.place('视频通话')
  await couple.tap(woman, '挂断')
  await tap('使用视频') // the call has not taken the recording away
  await dialog.waitFor({ state: 'detached' })
  await expectOver(man, woman)
})

test('the small window of a call does not cover the button of a picker', async () => {
  await couple.connect('语音通话')
  await couple.tap(woman, '最小化')
  await woman.getByText('我的', { exact: true }).last().click()
  await tabOf(woman).getByText('编辑资料').click()
  await pageOf(woman, 'EDITPROFILE').getByText('身高').click()
  await woman.getByRole('dialog').getByText('确定').click()
  await woman.getByRole('dialog').waitFor({ state: 'detached' })
  await couple.hangUp(man)
  await expectOver(man, woman)
})

test('a ringing call ends for both users if the caller cancels it or the callee declines it', async () => {
  await notify(woman)
  const unread = woman.getByRole('dialog').getByText('我知道了')
  await unread.waitFor()
  await couple.place('视频通话')
  await couple.tap(man, '挂断')
  await expectOver(man, woman)
  await unread.click()
  await couple.place('视频通话')
  await couple.tap(woman, '挂断')
  await expectOver(man, woman)
})

test('when a woman reconnects, a call that has ended meanwhile disappears, and the next one rings', async () => {
  await couple.place('视频通话')
  const { window: line } = app.server.world.messages.mailbox(await idOf(woman))
  const dead = (await callPage(woman).elementHandle())!
  line!.send = () => {}
  await couple.tap(man, '挂断')
  await expectOver(man)
  await couple.place('视频通话')
  await callPage(man).waitFor()
  line!.close()
  await dead.waitForElementState('hidden')
  await couple.tap(woman, '接听')
  for (const page of [man, woman]) await callPage(page).getByPlaceholder('聊点什么...').waitFor()
  await couple.hangUp(man)
  await expectOver(man, woman)
})

test('a man whose coins last for only one minute is warned when the call begins', async () => {
  await app.dev('account', { id: await idOf(man), coin: 30 })
  await couple.place('视频通话')
  await couple.tap(woman, '接听')
  await man.getByRole('dialog').getByText(/金豆/).first().waitFor()
  await man.keyboard.press('Escape')
  await couple.hangUp(man)
  await expectOver(man, woman)
})

test('a man who is warned that the woman shows no face can end the call', async () => {
  await couple.connect()
  const warning = { male_user: '画面中没有人脸', male_user_b: '', female_user: '请露出脸来', delay_close: 60 }
  const data = { ...warning, active_user_id: await idOf(man), ex: 'token' }
  for (const page of [man, woman])
    await app.dev('signal', { to: await idOf(page), type: 'call_signal_try_close', data })
  await woman.getByRole('dialog').getByText('请露出脸来').waitFor()
  await man.getByRole('dialog').getByText('立即挂断').click()
  await expectOver(man, woman)
})

test('a lost network, a reload and a second sign-in end the call on both sides', async () => {
  await couple.connect()
  await man.context().setOffline(true)
  await expectOver(man, woman)
  await man.context().setOffline(false)

  await couple.connect()
  await woman.reload()
  await expectOver(man)
  await woman.locator('[data-page=ROOT] article').first().waitFor()

  await couple.connect()
  const second = await app.window()
  await consent(second)
  await signIn(app, second, '13800000002')
  await second.locator('[data-page=ROOT]').waitFor()
  await expectOver(man, woman)

  await woman.getByText('手机登录注册').click()
  await submitCode(app, woman, '13800000002')
  await woman.locator('[data-page=ROOT] article').first().waitFor()
  await couple.connect()
})

test('a text begun in a call does not replace what the user then writes in a second window', async () => {
  await callPage(woman).getByPlaceholder('聊点什么...').fill('我等下')
  const second = await woman.context().newPage()
  await second.goto(app.origin)
  await expectOver(man, woman)
  const openChat = async (page: Page) => {
    await page.getByRole('navigation').getByText('消息').click()
    await tabOf(page).getByText('阿泽', { exact: true }).click()
    return chatOf(page).locator('textarea')
  }
  await (await openChat(second)).fill('明天见')
  const chat = await conversationOf(app, woman, man)
  await expect.poll(() => chat.draft).toBe('明天见')
  await woman.getByText('在这里使用').click()
  const field = await openChat(woman)
  await expect.poll(() => field.inputValue()).toBe('明天见')
})
