import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { idOf } from './couple'
import { signUp } from './people'
import { pageOf, photo, tabOf } from './screen'

let app: TestApp
let man: Page
let woman: Page

beforeAll(async () => {
  app = await TestApp.start()
  app.server.world.reviews.delay = 600_000 // so that only the test decides reviews
  ;[man, woman] = await Promise.all([app.window(), app.window()])
  await Promise.all([
    signUp(app, man, { mobile: '13800000001', nickname: '阿泽' }),
    signUp(app, woman, { mobile: '13800000002', nickname: '小鹿', isWoman: true }),
  ])
})
afterAll(() => app.close())

const editor = () => pageOf(woman, 'EDITPROFILE')
const dialog = () => woman.getByRole('dialog').last()

const approve = () => {
  const { reviews } = app.server.world
  reviews.decide(reviews.open[0]!.id, true)
}

/** Reloads the window, and finds the card of a person in the list of new users. */
async function cardOf(viewer: Page, nickname: string) {
  await viewer.reload()
  await viewer.getByRole('tab', { name: '新人' }).click()
  return viewer.getByRole('tabpanel').nth(1).locator('article', { hasText: nickname })
}

test('others see a new avatar once it is approved, and a new tag immediately', async () => {
  await woman.getByText('我的', { exact: true }).click()
  await tabOf(woman).getByText('编辑资料').click()
  const [chooser] = await Promise.all([
    woman.waitForEvent('filechooser'),
    editor().getByRole('button', { name: '更换头像' }).click(),
  ])
  await chooser.setFiles(await photo('orange'))
  await dialog().locator('img').waitFor()
  await dialog().getByRole('button', { name: '确定' }).click()
  const isNew = 'img[src*="/uploads/"]'
  await editor().locator(isNew).waitFor()

  const card = await cardOf(man, '小鹿')
  await card.locator('img').first().waitFor()
  expect(await card.locator(isNew).count()).toBe(0)
  approve()
  await (await cardOf(man, '小鹿')).locator(isNew).waitFor()

  await editor().getByText('我的标签').click()
  await pageOf(woman, 'TAG_SETTING').getByText('奶茶控').click()
  await woman.goBack()
  await editor().getByText('奶茶控').waitFor()
  await (await cardOf(man, '小鹿')).getByText('小鹿').click()
  await pageOf(man, 'PERSONAL_PAGE').getByText('奶茶控').waitFor()
})

test('if a nickname is refused, the old one is kept, and the typed one stays in the field', async () => {
  await editor().getByRole('button', { name: '修改昵称' }).click()
  await dialog().getByRole('textbox').fill('违规昵称')
  await dialog().getByRole('button', { name: '确认' }).click()
  await woman.getByText('内容含有违规信息').waitFor()
  expect(await dialog().getByRole('textbox').inputValue()).toBe('违规昵称')
  await dialog().getByRole('button', { name: '取消' }).click()
  await editor().getByRole('button', { name: '修改昵称' }).getByText('小鹿').waitFor()
})

test('a deleted introduction is shown as not set, even if the reply gets lost', async () => {
  const intro = editor().getByRole('button', { name: '修改自我介绍' })
  const write = async (text: string) => {
    await intro.click()
    await dialog().getByRole('textbox').fill(text)
    await dialog().getByRole('button', { name: '确认' }).click()
  }
  await write('喜欢散步')
  await intro.getByText('喜欢散步').waitFor()
  await woman.route('**/user/edit', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await write('')
  await intro.getByText('未设置').waitFor()
})

test('a woman records a voice greeting, and sends it to a man once it is approved', async () => {
  await app.dev('account', { id: await idOf(woman), real_name_auth: 2 })
  await woman.reload()
  await woman.getByText('我的', { exact: true }).click()
  await tabOf(woman).getByText('自定义打招呼').click()
  const greetings = pageOf(woman, 'SAY_HELLO_SETTING')
  await greetings.getByRole('button', { name: '添加' }).click()
  const recorder = pageOf(woman, 'SAY_HELLO_VOICE_RECORD')
  await recorder.getByRole('button', { name: '开始录音' }).click()
  await recorder.getByText('00:01').waitFor()
  await app.dev('message', { from: await idOf(man), to: await idOf(woman), type: 1, content: '在录音吗' })
  await recorder.getByText('00:06').waitFor()
  await recorder.getByRole('button', { name: '停止录音' }).click()
  await woman.getByRole('alert').getByText('在录音吗').waitFor() // the banner has waited

  // The recording is kept while she is on another page.
  await woman.goBack()
  await greetings.getByText('您有一段新的录音还没有上传').click()
  await recorder.getByRole('button', { name: '完成' }).click()
  await greetings.getByText('审核中').waitFor()
  approve()
  await greetings.getByText('已通过').waitFor()
  await greetings.getByRole('checkbox').click()
  await greetings.getByRole('checkbox', { checked: true }).waitFor()

  await (await cardOf(woman, '阿泽')).getByRole('button', { name: '搭讪' }).click()
  await man.goBack()
  await man.getByText('消息', { exact: true }).click()
  await man.getByText('我知道了').click()
  await tabOf(man).getByText('小鹿').click()
  await pageOf(man, 'CHAT_DIALOG')
    .getByText(/^\d+"$/)
    .waitFor()
})
