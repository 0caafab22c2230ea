import { PostKind, REFUSED } from '@contract/codes'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { addComment } from '../server/feed/comments'
import { TestApp } from './app'
import { callPage, idOf } from './couple'
import { signUp } from './people'
import { pageOf, photo, tabOf } from './screen'

let app: TestApp
let [publisher, reader, third]: Page[] = []

beforeAll(async () => {
  app = await TestApp.start()
  app.server.world.reviews.delay = 600_000 // so that only the test decides reviews
  const windows = await Promise.all([app.window(), app.window(), app.window()])
  ;[publisher, reader, third] = windows
  await Promise.all([
    signUp(app, publisher, { mobile: '13800000001', nickname: '小鹿', isWoman: true }),
    signUp(app, reader, { mobile: '13800000002', nickname: '阿泽' }),
    signUp(app, third, { mobile: '13800000003', nickname: '北岸' }),
  ])
  for (const page of windows) await page.getByText('广场', { exact: true }).click()
})
afterAll(() => app.close())

const TEXT = '傍晚的两种颜色'

/** Writes a post with pictures in these colours. */
async function write(text: string, ...colours: string[]): Promise<void> {
  await tabOf(publisher).getByRole('button', { name: '发布动态' }).click()
  const editor = pageOf(publisher, 'SOCIAL_RELEASE')
  await editor.getByRole('textbox').fill(text)
  const [chooser] = await Promise.all([
    publisher.waitForEvent('filechooser'),
    editor.getByRole('button', { name: '添加图片' }).click(),
  ])
  await chooser.setFiles(await Promise.all(colours.map(photo)))
  await editor
    .getByRole('button', { name: '移除' })
    .nth(colours.length - 1)
    .waitFor()
}

/** Opens the list of the publisher's posts. */
async function openOwn() {
  await publisher.getByText('我的', { exact: true }).click()
  await tabOf(publisher)
    .getByRole('button', { name: /^\d+ 动态$/ })
    .click()
  return pageOf(publisher, 'SOCIAL_USER')
}

const cardIn = (page: Page) => tabOf(page).locator('article', { hasText: TEXT })

/** Pulls the visible list down, which loads it again. */
async function refresh(page: Page): Promise<void> {
  await page.mouse.move(180, 300)
  for (let turn = 0; turn < 6; turn++) await page.mouse.wheel(0, -120)
}

test('others can read an approved post and comment on it, until the author deletes it', async () => {
  await write(TEXT, 'orange', 'purple')
  await publisher.waitForTimeout(500) // until the pictures are stored on the device
  await publisher.reload()
  await publisher.getByText('广场', { exact: true }).click()
  await tabOf(publisher).getByRole('button', { name: '发布动态' }).click()
  const editor = pageOf(publisher, 'SOCIAL_RELEASE')
  await editor.getByRole('button', { name: '移除' }).nth(1).waitFor()
  await editor.getByText('发布', { exact: true }).dblclick()

  const own = pageOf(publisher, 'SOCIAL_USER')
  await own.getByText('审核中').waitFor()
  expect(await own.locator('article').count(), 'two taps').toBe(1)
  const { reviews } = app.server.world
  reviews.decide(reviews.open[0]!.id, true)
  await own.getByText('审核中').waitFor({ state: 'detached' })

  for (const page of [reader, third]) {
    await refresh(page)
    await cardIn(page).waitFor()
  }
  expect(await cardIn(reader).locator('img[src*="/uploads/"]').count()).toBe(2)

  await cardIn(reader).getByText(TEXT).click()
  const post = pageOf(reader, 'SOCIAL_INFO')
  await post.getByRole('textbox').fill('是在海边吗？')
  await post.getByRole('button', { name: '发布' }).click()
  await post.locator('article', { hasText: '是在海边吗？' }).waitFor()

  await publisher.goBack()
  await tabOf(publisher).getByRole('button', { name: '动态通知，有新消息' }).click()
  const notices = pageOf(publisher, 'SOCIAL_NOTICE')
  await notices.getByText('回复TA').click()
  await notices.getByRole('textbox').fill('对，涨潮的时候')
  await notices.getByRole('button', { name: '发布' }).click()
  await notices.getByText('已回复').waitFor()
  await publisher.goBack()
  await tabOf(publisher).getByRole('button', { name: '动态通知', exact: true }).waitFor()

  await post.getByText('对，涨潮的时候').waitFor()
  await reader.goBack()
  await tabOf(reader).getByRole('button', { name: '动态通知，有新消息' }).click()
  await pageOf(reader, 'SOCIAL_NOTICE').getByText('对，涨潮的时候').waitFor()
  await reader.goBack()

  await cardIn(third).getByText(TEXT).click()
  const foreign = pageOf(third, 'SOCIAL_INFO')
  await foreign.getByText('暂无数据～').waitFor()
  expect(await foreign.getByText('是在海边吗？').count()).toBe(0)

  await refresh(publisher)
  await cardIn(publisher).getByText(TEXT).click()
  const published = pageOf(publisher, 'SOCIAL_INFO')
  await published.getByText('是在海边吗？').waitFor()
  const { posts } = app.server.world
  const held = posts.all.find(({ content }) => content === TEXT)!
  const together = ['真好看', '哪里呀', '想去']
  for (const text of together) addComment(app.server.world, held.comments[0]!.author, held, text)
  for (const text of together) await published.getByText(text).waitFor()

  await published.getByRole('button', { name: '删除' }).first().click()
  await publisher.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await published.waitFor({ state: 'detached' })
  await cardIn(publisher).waitFor({ state: 'detached' })
  await refresh(reader)
  await cardIn(reader).waitFor({ state: 'detached' })
})

test('a double tap deletes only one of two refused posts', async () => {
  const { accounts, posts } = app.server.world
  const author = accounts.get(await idOf(publisher))!
  const refused = { author, type: PostKind.PICTURES, topic: null, media: [], status: REFUSED }
  for (const content of ['太暗', '模糊']) posts.add({ ...refused, content, created: Date.now() })
  const own = await openOwn()
  // The second tap comes as soon as the other post has taken the place of the first.
  await own
    .getByRole('button', { name: '删除' })
    .first()
    .evaluate(async (button: HTMLElement) => {
      const { left, top } = button.getBoundingClientRect()
      button.click()
      while (button.isConnected) await new Promise(requestAnimationFrame)
      ;(document.elementFromPoint(left + 5, top + 5) as HTMLElement).click()
    })
  await own.getByText('模糊').waitFor({ state: 'detached' })
  expect(await own.getByText('太暗').count()).toBe(1)
  await publisher.goBack()
  await publisher.getByText('广场', { exact: true }).click()
})

test('while a post is uploaded, the author can return to a call and leave the editor', async () => {
  await app.dev('call', { from: await idOf(reader), to: await idOf(publisher) })
  const minimise = callPage(publisher).getByRole('button', { name: '最小化' })
  const call = publisher.getByRole('button', { name: '返回通话' })
  await minimise.click()
  await write('风很大', 'green')
  let upload = () => {}
  const allowed = new Promise<void>((resolve) => (upload = resolve))
  await publisher.route('**/uploads/**', (route) => allowed.then(() => route.continue()))
  await pageOf(publisher, 'SOCIAL_RELEASE').getByText('发布', { exact: true }).click()
  await publisher.getByText('上传中...').waitFor()
  await call.click()
  await minimise.click()
  await publisher.goBack()
  await publisher.getByText('上传中...').waitFor({ state: 'detached' })
  await publisher.goBack()
  const own = await openOwn()
  await own.getByText('太暗').waitFor()
  upload()
  await own.getByText('风很大').waitFor()
  await call.click()
  await callPage(publisher).getByRole('button', { name: '挂断' }).click()
})
