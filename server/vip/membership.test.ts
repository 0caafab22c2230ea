import { FEMALE, MALE } from '@contract/codes'
import { expect, test } from 'vitest'
import { newAccount } from '../account'
import { unlocks } from '../chat/intimacy'
import { GUARD_LIMIT } from '../relations/guards'
import { startServer } from '../start'
import { TestClient } from '../testClient'
import { DAY, dateTimeText } from '../time'
import { WECHAT } from '../wallet/handlers'
import { addDays } from './membership'

const START = Date.UTC(2024, 4, 1)

test('new days extend a running membership, and otherwise count from now', () => {
  const cases: [string, expire: string, days: number][] = [
    ['never a member', '', 30],
    ['the membership has ended', dateTimeText(START - 1000), 30],
    ['the membership is running', dateTimeText(START + 5 * DAY), 35],
  ]
  for (const [name, vp_expire, days] of cases) {
    const member = newAccount(1, START, { vp_expire })
    addDays(member, 30, START)
    expect(member.vp_expire, name).toBe(dateTimeText(START + days * DAY))
  }
})

test('members pay lower prices, and get free messages and calls', async () => {
  const server = await startServer({ port: 0, appDir: '.', people: 0 })
  const man = new TestClient(server)
  await man.signUp('13800000001', '周一', MALE)
  const woman = new TestClient(server)
  await woman.signUp('13800000003', '小满', FEMALE)
  const { orders, accounts, intimacy, guards } = server.world
  intimacy.set(man.id, woman.id, unlocks.call)
  const prices = async () => {
    const { chatp, voip, vidp } = await man.call('toChatUserInfo', { to_user_id: woman.id })
    return [chatp, voip, vidp]
  }
  expect(await prices()).toEqual([2, 20, 30])
  const { pay_info } = await man.call('buyVP', { type: WECHAT })
  orders.pay(orders.find(pay_info.prepayid)!)
  expect(await prices()).toEqual([1, 18, 27])
  const account = accounts.get(man.id)!
  expect([account.user_chat_card, account.free_call_video_num]).toEqual([30, 3])
  const greeting = await man.call('accost', { id: woman.id })
  expect([account.user_chat_card, account.coin], 'the chat card is used before coins').toEqual([29, 100])
  expect(greeting.account, 'tells the app to count its cards again').toBeNull()
  const call = await man.call('callVoice', { to_user_id: woman.id })
  expect(call.coin).toBe(18)
  guards.add(man.id, woman.id, GUARD_LIMIT)
  guards.add(woman.id, man.id, GUARD_LIMIT)
  expect(await prices(), 'guard angels call each other for free').toEqual([1, 0, 0])
  await server.close()
})
