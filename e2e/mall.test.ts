import jsQR from 'jsqr'
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestApp } from './app'
import { consent, signIn, signUp } from './people'
import { pageOf } from './screen'

let app: TestApp
let man: Page

beforeAll(async () => {
  app = await TestApp.start()
  man = await app.window()
  await signUp(app, man, { mobile: '13800000001', nickname: '阿泽' })
  await man.getByText('我的', { exact: true }).click()
})
afterAll(() => app.close())

const coins = () => man.evaluate(() => JSON.parse(localStorage.profile).userAccount.coin as number)
const market = () => pageOf(man, 'MARKET')
const home = (page: Page) => pageOf(page, 'ROOT')

test('a man buys an avatar frame, pays for it once, and others see him wear it', async () => {
  await man.getByText('Kivora商城').click()
  const frame = market().getByRole('listitem').filter({ hasText: '樱花烂漫' })
  await frame.getByText('购买').dblclick()
  await man.getByRole('dialog').getByText('支付60金豆').dblclick()
  await frame.getByText('还有30天失效').waitFor()
  expect(await coins()).toBe(40)
  await frame.getByText('使用', { exact: true }).click()
  await frame.getByText('正在使用').waitFor()

  const woman = await app.window()
  await signUp(app, woman, { mobile: '13800000002', nickname: '小鹿', isWoman: true })
  await woman.getByRole('tab', { name: '新人' }).click()
  const card = home(woman).locator('article', { hasText: '阿泽' })
  await card.last().locator('img[src*="frames/sakura"]').waitFor()
  await man.keyboard.press('Escape')
})

test('a friend who signs up with the QR code of an invitation poster brings the inviter coins', async () => {
  await home(man).getByText('邀请有礼').click()
  await man.getByText('我同意', { exact: true }).click()
  const campaign = man.frameLocator('[data-page=INVITE] iframe')
  await campaign.getByText('生成邀请海报').dblclick()
  await man.getByAltText('邀请海报').waitFor()
  const [download] = await Promise.all([
    man.waitForEvent('download'),
    man.getByRole('dialog').getByText('保存到手机').click(),
  ])
  await man.getByText('保存成功').waitFor({ state: 'detached' })
  await man.evaluate(() => {
    navigator.canShare = () => true
    navigator.share = () => Promise.reject(new DOMException('broken', 'DataError'))
  })
  await man.getByRole('dialog').getByText('保存并分享').click()
  await man.getByText('保存成功').waitFor()
  const picture = sharp(await download.path()).ensureAlpha()
  const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true })
  const link = jsQR(new Uint8ClampedArray(data), info.width, info.height)?.data

  const friend = await app.window()
  await friend.goto(link!)
  await consent(friend)
  await signIn(app, friend, '13800000003')
  const number = await man.evaluate(() => JSON.parse(localStorage.profile).userInfo.show_number as string)
  const form = friend.locator('[data-page=FILLINFO]')
  expect(await form.getByPlaceholder('邀请ID').inputValue()).toBe(number)
  const before = await coins()
  await form.getByPlaceholder('请输入昵称').fill('小北')
  await form.getByText('完成', { exact: true }).click()
  await friend.getByText('我同意', { exact: true }).click()
  await friend.locator('[data-page=ROOT]').waitFor()
  await expect.poll(coins).toBe(before + 20)
})
