import { FEMALE, MALE, OFF, ON, PASSED, PostKind, RefusalCode, SmsPurpose } from '@contract/codes'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import type { EditUserSystemProfileReq } from '@contract/records/user'
import type { Account } from '../account'
import { WRONG_CODE } from '../login/smsCodes'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'
import { DAY, MINUTE } from '../time'
import { AT_ONCE } from './deletion'
import { LOCKED, WAS_LOCKED } from './guardian'

const PHONE = '13800000001'
/** The periods of personal data by their codes: 7, 15 and 30 days. */
const [WEEK, HALF_MONTH, MONTH] = [1, 2, 3]

let server: RunningServer
let client: TestClient
let other: TestClient
let account: Account
let late = 0

beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0, now: () => Date.now() + late })
  client = new TestClient(server)
  other = new TestClient(server)
  await other.signUp('13800000002', '周一', MALE)
})
afterAll(() => server.close())
beforeEach(async () => {
  await client.signIn(PHONE)
  if (server.world.accounts.get(client.id)!.new_flg) await client.signUp(PHONE, '小满', FEMALE)
  account = server.world.accounts.get(client.id)!
})

test.each<[string, Partial<EditUserSystemProfileReq>, Partial<Account>, number]>([
  ['a user can turn off a switch', { open_rob_chat: OFF }, {}, 200],
  ['a switch takes no other value than on and off', { open_rob_chat: 3 }, {}, 400],
  ['a user cannot turn on charging before the name check', { open_cge: ON }, { open_cge: OFF }, 403],
  [
    'a user can turn on charging after the name check',
    { open_cge: ON },
    { open_cge: OFF, real_name_auth: PASSED },
    200,
  ],
  ['a user can turn off charging before the name check', { open_cge: OFF }, {}, 200],
  ['a user can choose a price from the list', { appovidp: 35 }, {}, 200],
  ['a user cannot choose a price that needs more charm', { appovidp: 40 }, { charm: 399 }, 403],
  ['a user can choose a price with just enough charm', { appovidp: 40 }, { charm: 400 }, 200],
  ['a user cannot choose a price that is not in the list', { appovidp: 1 }, {}, 400],
  ['one invalid setting has the others refused, too', { open_tv: OFF, vidp: 31 }, {}, 400],
])('%s', async (_, change, standing, code) => {
  Object.assign(account, { real_name_auth: 0, charm: 0, ...standing })
  const before = { ...account }
  expect(await codeOf(client.call('setUserProfile', change))).toBe(code)
  expect(account).toMatchObject(
    code === 200 ? change : { open_tv: before.open_tv, open_cge: before.open_cge },
  )
})

test('teenager mode blocks purchases until its password is entered, and wrong ones cause a pause', async () => {
  const close = (psw: string) => codeOf(client.call('adolescentModeClose', { psw }))
  expect(await codeOf(client.call('adolescentModeOpen', { psw: '12' }))).toBe(400)
  expect(await client.call('adolescentModeOpen', { psw: '1234' })).toEqual({ status: LOCKED, pwd: '' })
  expect(await client.call('adolescentModeOpen', { psw: '9999' })).toEqual({ status: WAS_LOCKED, pwd: '' })
  expect(account.adolescent_lock).not.toContain('1234')
  expect((await client.call('getUserInfo')).adolescent_mode).toEqual({ status: LOCKED, pwd: '' })
  expect(await codeOf(client.call('accost', { id: other.id }))).toBe(403)
  for (const buy of ['rechargeBuy', 'rechargeFirstBuy', 'knapsackBuy'] as const)
    expect(await codeOf(client.call(buy, { id: 1 })), buy).toBe(403)
  const gift = { id: 1, num: 1, to_user_id: other.id }
  for (const give of ['giftGive', 'giveBlindBox', 'knapsackUseGift'] as const)
    expect(await codeOf(client.call(give, gift)), give).toBe(403)
  expect(await codeOf(client.call('knapsackOwnList'))).toBe(200)

  expect(
    await codeOf(client.call('logoff', { code: '', type: AT_ONCE })),
    'deleting the account does not end the mode',
  ).toBe(403)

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

test('a user can name only one inviter, who gets the reward once', async () => {
  const bind = (code: string) => codeOf(client.call('bindInviteCode', { code }))
  const { show_number } = server.world.accounts.get(other.id)!
  const { coin } = await other.call('accountInfo')
  expect([await bind('999999'), await bind(account.show_number)]).toEqual([404, 400])
  expect(await client.call('bindInviteCode', { code: show_number })).toEqual({ id: other.id })
  expect(await bind(show_number)).toBe(403)
  const back = other.call('bindInviteCode', { code: account.show_number })
  expect(await codeOf(back), 'the inviter cannot name the invited user').toBe(400)
  const profile = {
    nickname: '小满',
    sex: String(FEMALE),
    birthday: '1998-05-01',
    avatar: '',
    id: 0,
    sm_device_id: '',
  }
  await client.call('initUser', { ...profile, invite_code: show_number })
  expect((await other.call('accountInfo')).coin).toBe(coin + 20)
})

test('the overview of personal data counts how often each was used in a period', async () => {
  const { base_info } = await client.call('acquisition')
  const nickname = base_info.find(({ title }) => title === '昵称')!
  const edit = nickname.scene.find(({ title }) => title === '修改资料')!.type
  const count = async (last_date: number) => {
    const record = await client.call('acquisitionRecord', { scene_id: nickname.id, last_date })
    return record.list[edit]
  }
  await client.call('editUserProfile', { nickname: '小雪' })
  await client.call('editUserProfile', { intro: '你好' })
  expect([await count(WEEK), await count(HALF_MONTH), await count(MONTH)]).toEqual([1, 1, 1])
  late += 8 * DAY
  expect([await count(WEEK), await count(HALF_MONTH)]).toEqual([0, 1])
  late += 8 * DAY
  expect([await count(HALF_MONTH), await count(MONTH)]).toEqual([0, 1])
})

test('users can delete their account with an SMS code, and others then see an empty one', async () => {
  const leave = async (type: number, code?: string) => {
    await client.call('systemSendSms', { mobile: '', type: SmsPurpose.DELETION, len: 4 })
    const sent = server.world.smsCodes.latest(PHONE)!.code
    return codeOf(client.call('logoff', { code: code ?? sent, type }))
  }
  const left = client.id
  server.world.intimacy.set(left, other.id, 5)
  await other.call('follow', { to_user_id: left, type: ON })
  const { accounts, posts } = server.world
  const author = accounts.get(other.id)!
  const post = posts.add({
    author,
    type: PostKind.PICTURES,
    topic: null,
    content: '云',
    media: [],
    created: 0,
  })
  posts.comment(post, { author: account, content: '加我微信', created: 0 })
  const wrong = server.world.smsCodes.latest(PHONE)?.code === '0000' ? '0001' : '0000'
  expect(await leave(AT_ONCE, wrong)).toBe(WRONG_CODE)

  expect(await leave(1)).toBe(200)
  expect(await codeOf(client.call('getUserInfo'))).toBe(RefusalCode.SESSION_OVER)
  late += 6 * DAY
  expect((await client.signIn(PHONE)).id, 'signing in within a week keeps the account').toBe(left)
  expect(account.leaves_at).toBe(0)

  expect(await leave(AT_ONCE)).toBe(200)
  expect((await other.call('followList', { page: 1 })).list).toEqual([])
  expect((await other.call('intimacyList', { page: 1 })).list).toEqual([])
  expect(post.comments).toEqual([])
  expect(await codeOf(other.call('toChatUserInfo', { to_user_id: left }))).toBe(404)
  const [card] = await other.call('getChatDialogInfo', { to_user_ids: String(left) })
  expect(card).toMatchObject({ nickname: '已注销用户', status: 2 })
  expect(await client.signIn(PHONE)).toMatchObject({ new_flg: true })
  expect(client.id).not.toBe(left)
})
