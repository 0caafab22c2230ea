import type { Page, Route } from 'playwright-core'
import { afterAll, beforeAll, test } from 'vitest'
import { TestApp } from './app'
import { callPage, idOf, ring } from './couple'
import { allowDevices } from './devices'
import { signUp } from './people'
import { pageOf, photo, tabOf } from './screen'

const VIDEO = 'server/people/videos/1002.mp4'

let app: TestApp
let woman: Page

beforeAll(async () => {
  app = await TestApp.start()
  app.server.world.reviews.delay = 600_000 // so that only the test decides reviews
  woman = await app.window()
  await signUp(app, woman, { mobile: '13800000001', nickname: '小鹿', isWoman: true })
})
afterAll(() => app.close())

const open = (name: string) => pageOf(woman, name)
const checks = () => open('AUTHENTICATION')
const row = (title: string) => checks().getByRole('button', { name: title })
const dialog = () => woman.getByRole('dialog').last()
const tap = (name: string, of = woman.locator('[data-page]:not([inert])').last()) =>
  of.getByRole('button', { name, exact: true }).click()

const decide = (isApproved: boolean) => {
  const { reviews } = app.server.world
  reviews.decide(reviews.open.at(-1)!.id, isApproved, '看不清')
}

async function choose(button: string, files: Parameters<Awaited<ReturnType<typeof chooser>>['setFiles']>[0]) {
  await (await chooser(button)).setFiles(files)
}
async function chooser(button: string) {
  const [opened] = await Promise.all([woman.waitForEvent('filechooser'), tap(button)])
  return opened
}

const delayUpload = (time: number) => {
  const late = (route: Route) => woman.waitForTimeout(time).then(() => route.continue())
  return woman.route('**/uploads/**', late, { times: 1 })
}

test('a woman whose selfie is refused can take another one, and the page shows each result', async () => {
  await woman.getByText('我的', { exact: true }).click()
  await tabOf(woman).getByText('完成实名认证积分翻倍').click()
  await row('实名认证').click()
  await dialog().getByText('去认证').click()
  const page = open('REAL_PERSON_AUTHENTICATION')
  await tap('提交认证')
  await woman.getByText('请先更换头像再开始认证哦').waitFor()
  // The new avatar is still on its way when she goes on: the app waits for it.
  await delayUpload(1000)
  await choose('更换头像', await photo('orange'))
  await dialog().getByRole('button', { name: '确定' }).click()

  for (const button of ['提交认证', '重新认证']) {
    await tap(button)
    await tap('拍照', open('CAMERA'))
    await tap('使用照片', open('CAMERA'))
    await page.getByText('审核中，请耐心等待').waitFor()
    decide(button === '重新认证')
    await page.getByText(button === '重新认证' ? '认证通过' : '拒绝原因: 看不清').waitFor()
  }
  await tap('我知道了')
  await row('真人认证').getByText('已认证').waitFor()
})

test('a woman passes the name check after a live check, and sees her name and number masked', async () => {
  await row('实名认证').click()
  await tap('开始认证')
  await tap('返回')
  await row('实名认证').click() // The page still takes taps when it opens again.
  await tap('开始认证')
  await woman.getByPlaceholder('请输入您的真实姓名').fill('张小鹿')
  await woman.getByPlaceholder('请输入您的身份证号').fill('11010119990307123x')
  await tap('提交认证')
  await woman.getByText('请先阅读并同意实名认证协议哦~').waitFor()
  await woman.getByText('阅读并同意', { exact: true }).click()

  // Users who refuse the camera can send photos of their identity card instead.
  await allowDevices(woman, false)
  await tap('提交认证')
  await dialog().getByText('确认').click()
  await dialog().getByText('继续').click()
  await dialog().getByText('无法使用相机').waitFor()
  await dialog().getByText('取消').click()
  await dialog().getByText('立即切换').waitFor()
  await dialog().getByText('取消').click()
  await allowDevices(woman, true)

  await tap('提交认证')
  await dialog().getByText('确认').click()
  const page = open('REAL_NAME_AUTHENTICATION')
  await page.getByText('实名认证审核中').waitFor()
  for (const shown of ['张**', '1101011999********']) await page.getByText(shown, { exact: true }).waitFor()
  decide(true)
  await page.getByText('实名认证成功').waitFor()
  await tap('返回')
  await row('实名认证').getByText('已认证').waitFor()
})

test('a woman can send a video again after a failed upload, and sees when it is approved', async () => {
  await row('速配视频').click()
  await tap('提交审核')
  await woman.getByText('请选择视频文件~').waitFor()
  await choose('点击选择视频', { name: 'me.mp4', mimeType: 'video/mp4', buffer: Buffer.from('no video') })
  await woman.getByText('无法识别该视频,请换一个').waitFor()
  await choose('点击选择视频', VIDEO)
  await woman.getByRole('button', { name: '换一个视频' }).waitFor()
  await woman.route('**/uploads/**', (route) => route.abort(), { times: 1 })
  await tap('提交审核')
  const page = open('COVER_AUTHENTICATION')
  await page.getByText('上传失败，请重试').waitFor()
  await tap('提交审核')
  await page.getByText('审核中，请耐心等待').waitFor()
  decide(true)
  await page.getByText('认证通过').waitFor()
  await tap('返回')
  await row('速配视频').getByText('已认证').waitFor()
})

test('a woman who must promise to follow the rules can go on only after recording the promise', async () => {
  await app.dev('rule_video', { id: await idOf(woman) })
  await row('遵守平台规则认证').getByText('未认证').waitFor()
  await tap('返回')
  await woman.keyboard.press('Escape')
  await tap('开始认证', dialog())
  const camera = open('CAMERA')
  await tap('开始录制', camera)
  await woman.waitForTimeout(1500)
  await tap('停止录制', camera)
  // A call that comes during the upload takes nothing away.
  await delayUpload(3000)
  await tap('使用视频', camera)
  await ring(app, woman)
  await tap('挂断', callPage(woman))
  await dialog().waitFor({ state: 'detached' })
  await tabOf(woman).getByText('我的认证').click()
  await row('遵守平台规则认证').getByText('已认证').waitFor()
})

test('a man finds a woman on the wall of videos once her video is approved', async () => {
  for (const other of app.server.world.accounts.values()) if (other.phone === '') other.open_appo = 2
  const man = await app.window()
  await signUp(app, man, { mobile: '13800000002', nickname: '阿泽' })
  await man.locator('[data-page=ROOT]').getByText('速配', { exact: true }).click()
  await man.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await man.getByRole('button', { name: '看小鹿的视频' }).click()
  await man.locator('[data-page=VIDEO_VIEWER] section:not([inert])').getByText('小鹿').waitFor()
})
