import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import type { EditUserSystemProfileReq } from '@contract/records/user'
import type { Account } from '../account'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'
import { DAY, MINUTE } from '../time'

const PHONE = '13800000001'

let server: RunningServer
let client: TestClient
let other: TestClient
let account: Account
let late = 0

beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0, now: () => Date.now() + late })
  client = new TestClient(server)
  other = new TestClient(server)
  await other.signUp('13800000002', '周一', 2)
})
afterAll(() => server.close())
beforeEach(async () => {
  await client.signIn(PHONE)
  if (server.world.accounts.get(client.id)!.new_flg) await client.signUp(PHONE, '小满', 3)
  account = server.world.accounts.get(client.id)!
})

test.each<[string, Partial<EditUserSystemProfileReq>, Partial<Account>, number]>([
  ['a switch', { open_rob_chat: 2 }, {}, 200],
  ['a value that it does not have', { open_rob_chat: 3 }, {}, 400],
  ['charging on without a name', { open_cge: 1 }, { open_cge: 2 }, 403],
  ['charging on', { open_cge: 1 }, { open_cge: 2, real_name_auth: 2 }, 200],
  ['charging off without a name', { open_cge: 2 }, {}, 200],
  ['a price of the list', { appovidp: 35 }, {}, 200],
  ['a price above the limit', { appovidp: 40 }, { charm: 399 }, 403],
  ['a price at the limit', { appovidp: 40 }, { charm: 400 }, 200],
  ['a price of nowhere', { appovidp: 1 }, {}, 400],
  ['something good with something bad', { open_tv: 2, vidp: 31 }, {}, 400],
])('%s', async (_, change, standing, code) => {
  Object.assign(account, { real_name_auth: 0, charm: 0, ...standing })
  const before = { ...account }
  expect(await codeOf(client.call('setUserProfile', change))).toBe(code)
  expect(account).toMatchObject(
    code === 200 ? change : { open_tv: before.open_tv, open_cge: before.open_cge },
  )
})

test('a guardian closes the app with a password, and wrong ones slow down', async () => {
  const close = (psw: string) => codeOf(client.call('adolescentModeClose', { psw }))
  expect(await codeOf(client.call('adolescentModeOpen', { psw: '12' }))).toBe(400)
  expect(await client.call('adolescentModeOpen', { psw: '1234' })).toEqual({ status: 1, pwd: '' })
  expect(await client.call('adolescentModeOpen', { psw: '9999' })).toEqual({ status: 3, pwd: '' })
  expect(account.adolescent_lock).not.toContain('1234')
  expect((await client.call('getUserInfo')).adolescent_mode).toEqual({ status: 1, pwd: '' })
  expect(await codeOf(client.call('accost', { id: other.id }))).toBe(403)
  for (const buy of ['rechargeBuy', 'rechargeFirstBuy', 'knapsackBuy'] as const)
    expect(await codeOf(client.call(buy, { id: 1 })), buy).toBe(403)
  const gift = { id: 1, num: 1, to_user_id: other.id }
  for (const give of ['giftGive', 'giveBlindBox', 'knapsackUseGift'] as const)
    expect(await codeOf(client.call(give, gift)), give).toBe(403)
  expect(await codeOf(client.call('knapsackOwnList'))).toBe(200)

  expect(await codeOf(client.call('logoff', { code: '', type: 2 })), 'nor with the account').toBe(403)

  for (const pause of [5, 10]) {
    for (let tries = 0; tries < 5; tries++) expect(await close('9999')).toBe(400)
    await expect(client.call('adolescentModeClose', { psw: '1234' })).rejects.toEqual({
      code: 429,
      message: `密码错误次数过多，请${pause}分钟后再试`,
    })
    late += pause * MINUTE
  }
  expect(await close('1234')).toBe(200)
  expect(await codeOf(client.call('rechargeBuy', { id: 1 }))).not.toBe(403)
})

test('an inviter is named once', async () => {
  const bind = (code: string) => codeOf(client.call('bindInviteCode', { code }))
  const { show_number } = server.world.accounts.get(other.id)!
  const { coin } = await other.call('accountInfo')
  expect([await bind('999999'), await bind(account.show_number)]).toEqual([404, 400])
  expect(await client.call('bindInviteCode', { code: show_number })).toEqual({ id: other.id })
  expect(await bind(show_number)).toBe(403)
  const back = other.call('bindInviteCode', { code: account.show_number })
  expect(await codeOf(back), 'whom he has invited').toBe(400)
  const profile = { nickname: '小满', sex: '3', birthday: '1998-05-01', avatar: '', id: 0, sm_device_id: '' }
  await client.call('initUser', { ...profile, invite_code: show_number })
  expect((await other.call('accountInfo')).coin).toBe(coin + 20)
})

test('personal data are counted by use and period', async () => {
  const { base_info } = await client.call('acquisition')
  const nickname = base_info.find(({ title }) => title === '昵称')!
  const edit = nickname.scene.find(({ title }) => title === '修改资料')!.type
  const count = async (last_date: number) => {
    const record = await client.call('acquisitionRecord', { scene_id: nickname.id, last_date })
    return record.list[edit]
  }
  await client.call('editUserProfile', { nickname: '小雪' })
  await client.call('editUserProfile', { intro: '你好' })
  expect([await count(1), await count(2), await count(3)]).toEqual([1, 1, 1])
  late += 8 * DAY
  expect([await count(1), await count(2)]).toEqual([0, 1])
  late += 8 * DAY
  expect([await count(2), await count(3)]).toEqual([0, 1])
})

test('an account is deleted by the code of its phone, and an empty mark stays', async () => {
  const leave = async (type: number, code?: string) => {
    await client.call('systemSendSms', { mobile: '', type: '6', len: 4 })
    const sent = server.world.smsCodes.latest(PHONE)!.code
    return codeOf(client.call('logoff', { code: code ?? sent, type }))
  }
  const left = client.id
  server.world.intimacy.set(left, other.id, 5)
  await other.call('follow', { to_user_id: left, type: 1 })
  const { accounts, posts } = server.world
  const author = accounts.get(other.id)!
  const post = posts.add({ author, type: 1, topic: null, content: '云', media: [], created: 0 })
  posts.comment(post, { author: account, content: '加我微信', created: 0 })
  const wrong = server.world.smsCodes.latest(PHONE)?.code === '0000' ? '0001' : '0000'
  expect(await leave(2, wrong)).toBe(20102)

  expect(await leave(1)).toBe(200)
  expect(await codeOf(client.call('getUserInfo'))).toBe(20205)
  late += 6 * DAY
  expect((await client.signIn(PHONE)).id, 'thought it over').toBe(left)
  expect(account.leaves_at).toBe(0)

  expect(await leave(2)).toBe(200)
  expect((await other.call('followList', { page: 1 })).list).toEqual([])
  expect((await other.call('intimacyList', { page: 1 })).list).toEqual([])
  expect(post.comments).toEqual([])
  expect(await codeOf(other.call('toChatUserInfo', { to_user_id: left }))).toBe(404)
  const [card] = await other.call('getChatDialogInfo', { to_user_ids: String(left) })
  expect(card).toMatchObject({ nickname: '已注销用户', status: 2 })
  expect(await client.signIn(PHONE)).toMatchObject({ new_flg: true })
  expect(client.id).not.toBe(left)
})
