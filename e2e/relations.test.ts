import type { Page } from 'playwright-core'
import { afterAll, beforeAll, test } from 'vitest'
import { TestApp } from './app'
import { Couple } from './couple'
import { pageOf } from './screen'

let couple: Couple

beforeAll(async () => {
  couple = await Couple.meet(await TestApp.start())
})
afterAll(() => couple.app.close())

const counter = (page: Page, name: string) =>
  pageOf(page, 'ROOT').getByRole('button', { name: new RegExp(`^\\d+ ?${name}$`) })
/** The row of a person in the list of the open tab. */
const row = (page: Page, name: string) =>
  pageOf(page, 'FRIENDS_LIST').locator('[role=tabpanel]:not([inert]) article', { hasText: name })
const tab = (page: Page, name: string) => pageOf(page, 'FRIENDS_LIST').getByRole('tab', { name })

test('two users who follow each other are friends, until one of them blocks the other', async () => {
  const { man, woman } = couple
  await man.getByRole('tabpanel').nth(1).locator('article', { hasText: '小鹿' }).getByText('小鹿').click()
  await pageOf(man, 'PERSONAL_PAGE').getByRole('button', { name: '加关注' }).click()
  await pageOf(man, 'PERSONAL_PAGE').getByRole('button', { name: '已关注' }).waitFor()
  await man.goBack()

  await woman.getByText('我的', { exact: true }).click()
  await counter(woman, '粉丝').click()
  await row(woman, '阿泽').getByRole('button', { name: '关注', exact: true }).click()
  await row(woman, '阿泽').getByRole('button', { name: '互相关注' }).waitFor()
  await tab(woman, '好友').click()
  await row(woman, '阿泽').waitFor()

  await man.getByText('我的', { exact: true }).click()
  await counter(man, '好友').click()
  await row(man, '小鹿').getByRole('button', { name: '互相关注' }).waitFor()

  await row(woman, '阿泽').click()
  await pageOf(woman, 'PERSONAL_PAGE').getByRole('button', { name: '更多' }).click()
  await woman.getByRole('dialog').getByText('拉黑').click()
  await woman.getByRole('dialog').getByText('确认').click()
  await pageOf(woman, 'PERSONAL_PAGE').waitFor()
  await woman.goBack()
  await row(woman, '阿泽').waitFor({ state: 'detached' })

  await man.goBack()
  await counter(man, '关注').click()
  await pageOf(man, 'FRIENDS_LIST').getByText('暂无数据～').waitFor()

  await woman.goBack()
  await pageOf(woman, 'ROOT').getByRole('button', { name: '设置' }).click()
  await pageOf(woman, 'SETTING').getByText('黑名单').click()
  const blocked = pageOf(woman, 'BLACK_LIST').locator('article', { hasText: '阿泽' })
  await blocked.getByRole('button', { name: '移除' }).click()
  await pageOf(woman, 'BLACK_LIST').getByText('暂无数据～').waitFor()
})
