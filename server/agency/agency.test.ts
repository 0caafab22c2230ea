import { FEMALE, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import { beforeEach, expect, test } from 'vitest'
import type { Account } from '../account'
import { agency } from './handlers'
import { maskedName } from '../text'
import { DAY, MINUTE } from '../time'
import { World } from '../world'

const START = new Date(2024, 4, 1, 12).getTime()

test.each([
  ['', ''],
  ['王', '*'],
  ['王美', '王*'],
  ['王小美', '王**'],
  ['欧阳小美', '欧***'],
])('the name "%s" is masked as "%s"', (name, shown) => {
  expect(maskedName(name)).toBe(shown)
})

let now: number
let world: World
let agent: Account
let member: Account

const person = (known: Partial<Account>) =>
  world.addAccount({ sex: FEMALE, new_flg: false, real_name_auth: PASSED, ...known })
const question = {
  start_time: '2024-04-01',
  end_time: '2024-05-09',
  id: 0,
  page: 1,
  type: 0,
  show_number: '',
}
const firstPage = { page: 1, type: 1, longitude: null, latitude: null }
const as = (me: Account) => ({ world, me, address: '' })

beforeEach(() => {
  now = START
  world = new World(() => now)
  agent = person({ nickname: '代理' })
  member = person({ nickname: '=1+1' })
  world.agencies.appoint(agent)
  world.ledger.change(member, { score: 1000, purpose: 'gift' }, 'before she was a member')
  now += MINUTE
  world.agencies.add(agent, member)
})

test.each([
  ['2024-04-01', '2024-05-09', ['2024-05-03', '2024-05-02', '2024-05-01']],
  ['2024-05-03', '2024-05-03', ['2024-05-03']],
  ['2024-05-02', '2024-05-02', ['2024-05-02']],
  ['1900-01-01', '2024-05-01', ['2024-05-01']],
  ['2024-05-04', '2024-05-04', []],
  ['1900-01-01', '2024-04-30', []],
  ['2024-05-03', '2024-05-02', '开始时间不能大于结束时间'],
  ['', '2024-05-02', '日期格式错误'],
  ['2024-05-02', '2024-99-99', '日期格式错误'],
])('for the days from "%s" to "%s", the agent gets %j', (start_time, end_time, expected) => {
  now = START + 2 * DAY
  const days = async () =>
    (await agency.organizeStatDay!(as(agent), { ...question, start_time, end_time })).list.map(
      ({ day }) => day,
    )
  return typeof expected === 'string'
    ? expect(days()).rejects.toThrow(expected)
    : expect(days()).resolves.toEqual(expected)
})

test('the earnings of the members add up to the same total in all lists and exports', async () => {
  const { ledger } = world
  const [other, stranger] = [person({}), person({})]
  world.agencies.add(agent, other)
  world.agencies.appoint(stranger)
  world.agencies.add(stranger, person({ score: 0 }))
  ledger.change(member, { score: 4, purpose: 'message' }, '')
  ledger.change(member, { score: 20, purpose: 'video' }, '')
  ledger.change(member, { score: -500 }, 'exchanged')
  ledger.change(member, { score: 500, purpose: 'refund' }, '')
  ledger.change(other, { score: 1.5, purpose: 'ownedGift' }, '')
  now += DAY
  ledger.change(other, { score: 10, purpose: 'voice' }, '')
  ledger.change(member, { score: 1, purpose: 'gift' }, '')
  ledger.change(member, { score: 3 }, 'an award')

  const context = as(agent)
  const byDay = await agency.organizeStatDay!(context, question)
  const byMember = await agency.organizeStatChildMember!(context, question)
  const totals = {
    total_profit: 39.5,
    msg_profit: 4,
    vid_profit: 20,
    voi_profit: 10,
    gift_profit: 2.5,
    supplement_dot: 3,
  }
  expect(byDay.total_data).toEqual(totals)
  expect(byDay.list).toMatchObject([
    { day: '2024-05-02', total_profit: 14 },
    { day: '2024-05-01', total_profit: 25.5 },
  ])
  expect(byMember.total_data).toEqual(totals)
  expect(byMember.list).toMatchObject([
    { id: other.id, total_profit: 11.5, kn_gift_profit: 1.5 },
    { id: member.id, total_profit: 28, gift_profit: 1 },
  ])
  for (const table of [
    await agency.organizeStatDayExport!(context, { ...question, page: 9 }),
    await agency.organizeStatChildMemberExport!(context, { ...question, page: 9 }),
  ]) {
    const column = table.header.indexOf('总收益')
    expect(table.list.reduce((sum, row) => sum + Number(row[column]), 0)).toBe(39.5)
  }
  expect(await agency.organizeStat!(context)).toMatchObject({
    today_profit: 14,
    yesterday_profit: 25.5,
    week_profit: 39.5,
    total_member: 2,
  })

  member.is_gone = true // the account has been deleted
  expect(await agency.organizeStat!(context)).toMatchObject({ week_profit: 39.5, total_member: 1 })
  expect((await agency.organizeStatChildMember!(context, question)).list).toHaveLength(2)
  now += DAY
  const today = { ...question, start_time: '2024-05-03' }
  expect((await agency.organizeStatChildMember!(context, today)).list).toMatchObject([{ id: other.id }])
})

test('a user becomes a member, and the agent sees the full name, only after approval', async () => {
  const wished = person({ nickname: '小美' })
  world.checks.noteLegalName(wished, '王小美')
  const apply = async (show_number: string) => agency.organizeApply!(as(agent), { show_number })
  const record = async () => (await agency.organizeApplyRecord!(as(agent), firstPage)).list[0]
  const decide = (isApproved: boolean) =>
    world.reviews.decide(world.reviews.open[0]!.id, isApproved, '资料不符')

  await expect(apply(' ')).rejects.toThrow('没有找到该编号的用户')
  await expect(apply(agent.show_number)).rejects.toThrow('不能添加自己')
  await expect(apply(member.show_number)).rejects.toThrow('已有所属')
  await expect(apply(person({ real_name_auth: REVIEWING }).show_number)).rejects.toThrow('实名认证')

  await apply(wished.show_number)
  await expect(apply(wished.show_number)).rejects.toThrow('正在审核中')
  expect(await record()).toMatchObject({ status: REVIEWING, real_name: '王**' })
  decide(false)
  expect(await record()).toMatchObject({ status: REFUSED, real_name: '王**', reason: '资料不符' })
  expect(world.agencies.agentOf(wished)).toBeUndefined()

  const rival = person({})
  world.agencies.appoint(rival)
  await apply(` ${wished.show_number} `)
  await agency.organizeApply!(as(rival), { show_number: wished.show_number })
  for (let times = 0; times < 2; times++) decide(true)
  expect(await record()).toMatchObject({ status: PASSED, real_name: '王小美' })
  expect(world.agencies.agentOf(wished)).toBe(agent)
  agent.is_gone = true
  expect(world.agencies.agentOf(wished), 'a member is free once the agent has left').toBeUndefined()
})

test('only agents can see earnings and add members, and they see only their own members', async () => {
  const calls = (me: Account, id = 0) => [
    async () => agency.organizeStat!(as(me)),
    ...[
      agency.organizeStatDay!,
      agency.organizeStatDayExport!,
      agency.organizeStatChildMember!,
      agency.organizeStatChildMemberExport!,
    ].map((ask) => async () => ask(as(me), { ...question, id })),
    async () => agency.organizeApply!(as(me), { show_number: agent.show_number }),
    async () => agency.organizeApplyRecord!(as(me), firstPage),
  ]
  for (const call of calls(member)) await expect(call()).rejects.toMatchObject({ code: 403 })
  for (const call of calls(agent, member.id).slice(1, 5))
    await expect(call()).rejects.toMatchObject({ code: 403 })
})
