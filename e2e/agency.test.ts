import type { Locator, Page } from 'playwright-core'
import readExcelFile from 'read-excel-file/node'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { AGENT_PHONE } from '../server/agency/seed'
import { TestApp } from './app'
import { callPage, ring } from './couple'
import { consent, signIn } from './people'
import { pageOf } from './screen'

let app: TestApp
let page: Page

beforeAll(async () => {
  app = await TestApp.start()
  page = await app.window()
  await consent(page)
  await signIn(app, page, AGENT_PHONE)
  await page.getByText('我已年满18岁').click()
  await page.getByText('我的', { exact: true }).last().click()
  await page.getByText('设置', { exact: true }).last().click()
  await page.getByText('账号设置').click()
  await page.route('**/organize/stat2', (route) => route.abort(), { times: 1 })
  await page.getByText('超级邀请人数据中心').click()
  await page.getByText('加载失败,点击重试').click()
  await page.getByText('成员数>>').waitFor()
})
afterAll(() => app.close())

const open = (name: string) => pageOf(page, name)

async function pressLong(target: Locator): Promise<void> {
  await target.hover()
  await page.mouse.down()
  await page.waitForTimeout(600)
  await page.mouse.up()
}

/** The first number with this caption. */
async function figure(within: Locator, caption: string): Promise<number> {
  const card = within.locator('dl > div', { hasText: caption }).first()
  return Number(await card.locator('dd').textContent())
}

test('an agent exports the earnings of all chosen days, and their sums match those on the screen', async () => {
  await page.getByText('汇总', { exact: true }).click()
  const days = open('SUPER_INVITE_PROFIT_STATISTICS')
  const cards = days.locator('article')
  // At first, the range is only today.
  await expect.poll(() => cards.count()).toBe(1)

  await days.getByText('开始时间').click()
  const lastYear = page.getByRole('option', { name: `${new Date().getFullYear() - 1}年` })
  await lastYear.click()
  await expect.poll(() => lastYear.getAttribute('aria-selected')).toBe('true')
  await page.getByText('确定', { exact: true }).click()
  await days.getByText('查询').click()
  await expect.poll(() => cards.count()).toBe(15)

  await pressLong(days.getByText('长按导出'))
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('dialog').getByRole('button', { name: '确认' }).click(),
  ])
  await page.getByText('表格导出成功').waitFor()
  expect(file.suggestedFilename()).toMatch(/^\d{2,4}至\d{2,4}_\d{6}\.xlsx$/)

  const [sheet] = await readExcelFile(await file.path())
  const [header, ...rows] = sheet!.data
  expect(rows.length).toBeGreaterThan(15)
  expect(rows[0]![0], 'in the order of the screen').toBe(
    (await cards.first().locator('footer').textContent())!.replace('统计日期: ', ''),
  )
  for (const caption of ['总收益', '额外积分', '消息收益', '礼物收益', '视频收益', '音频收益']) {
    const column = header!.indexOf(caption)
    const sum = rows.reduce((total, row) => total + Number(row[column]), 0)
    expect(sum, caption).toBe(await figure(days, caption))
  }
  await page.keyboard.press('Escape')
})

test('a double tap and lost replies make only one application for a member, who is listed once approved', async () => {
  const { accounts, agencies, applications, reviews } = app.server.world
  reviews.delay = 600_000
  const agent = [...accounts.values()].find(({ phone }) => phone === AGENT_PHONE)!
  const wished = [...accounts.values()].find(
    (user) => user.real_name_auth === 2 && user !== agent && user.group_flg !== 3 && !agencies.agentOf(user),
  )!
  await page.getByText('成员数>>').click()
  await open('SUPER_INVITE_CHILD_MEMBER').getByText('新增成员').click()
  const form = open('SUPER_INVITE_CHILD_APPLY')
  await form.getByPlaceholder('请输入APP实名用户编号').fill(wished.show_number)
  // The replies to the request and to its repeat get lost. The route stays: removing it (`times`) would release a slow
  // first request.
  let lost = 0
  await page.route('**/organize/apply', (route) =>
    lost++ < 2 ? route.fetch().then(() => route.abort()) : route.continue(),
  )
  await form.getByText('提交申请').dblclick()
  await page.getByText('提交成功').waitFor()
  expect(applications.recordsOf(agent)).toHaveLength(1)

  reviews.decide(reviews.open.find(({ kind }) => kind === '新增成员')!.id, true)
  await open('SUPER_INVITE_CHILD_MEMBER').getByText('新增成员').click()
  await form.getByText('申请记录').click()
  const records = open('SUPER_INVITE_APPLY_RECORD')
  await records.getByText('已通过').waitFor()
  await records.getByText(`用户实名: ${app.server.world.checks.legalNameOf(wished)}`).waitFor()
  await page.keyboard.press('Escape')
  await form.waitFor()
  await page.keyboard.press('Escape')

  const members = open('SUPER_INVITE_CHILD_MEMBER')
  await members.getByPlaceholder('请输入用户编号').fill(wished.show_number)
  await members.getByText('查询').click()
  await expect.poll(() => members.locator('article').count()).toBe(1)
  await members.getByText(wished.nickname).waitFor()
})

test('a spreadsheet is still offered after somebody has called', async () => {
  await pressLong(open('SUPER_INVITE_CHILD_MEMBER').getByText('长按导出'))
  const confirm = page.getByRole('dialog').getByRole('button', { name: '确认' })
  await confirm.waitFor()
  await ring(app, page)
  await callPage(page).getByRole('button', { name: '挂断' }).click()
  await Promise.all([page.waitForEvent('download'), confirm.click()])
})
