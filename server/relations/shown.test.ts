import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { FEMALE, MALE, OFF, ON, PASSED, PostKind } from '@contract/codes'
import { UserSimpleListItem } from '@contract/records/discovery'
import type { Account } from '../account'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'

const HERE = { longitude: '121.47', latitude: '31.23' }
const first = { page: 1, birth: 1 }

let server: RunningServer
let woman: TestClient
let account: Account
/** A copy of the woman's account in which nothing is hidden. Each test starts with these settings. */
let open: Account
/** A man who follows her, and one who does not know her. */
let friend: TestClient
let stranger: TestClient

beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
  ;[woman, friend, stranger] = [1, 2, 3].map(() => new TestClient(server)) as [
    TestClient,
    TestClient,
    TestClient,
  ]
  await woman.signUp('13800000001', '小满', FEMALE)
  await friend.signUp('13800000002', '周一', MALE)
  await stranger.signUp('13800000003', '周二', MALE)
  account = server.world.accounts.get(woman.id)!
  Object.assign(account, { charm: 400, real_name_auth: PASSED })
  await woman.call('setCity', HERE)
  server.world.follows.add(friend.id, woman.id)
  server.world.gifts.note(woman.id, 1, 3)
  server.world.guards.add(friend.id, woman.id, 150)
  server.world.posts.add({
    author: account,
    type: PostKind.PICTURES,
    topic: null,
    content: '今天的云',
    media: [],
    created: 0,
    status: PASSED,
  })
  open = { ...account }
})
afterAll(() => server.close())

beforeEach(() => void Object.assign(account, open))

/** What `viewer` sees of her. */
async function seenBy(viewer: TestClient) {
  const { list: near } = await viewer.call('nearList', { ...first, ...HERE })
  const { list: people } = await viewer.call('recommendList', { ...first, type: 0 })
  const page = await viewer.call('toUserInfo', { to_user_id: woman.id })
  const chat = await viewer.call('toChatUserInfo', { to_user_id: woman.id })
  return {
    isRecommended: people.length,
    near: near.map(({ distance }) => distance).join(),
    phone: page.phone,
    city: [...new Set([page, chat, ...people, ...near].map(({ city }) => city))].join(),
    charm: page.charm.level,
    gifts: (await viewer.call('getGiftWall', { id: woman.id })).list.get(1) ?? 0,
    guards: (await viewer.call('guardRank', { id: woman.id })).list.map(({ exp }) => exp).join(),
    posts: (await viewer.call('dynamicList', { page: 1, type: 3, last_id: 0, topic_id: 0, to_user_id: 0 }))
      .list.length,
    found: (await viewer.call('searchUser', { code: '小满' })).list.length,
    greeting: await codeOf(viewer.call('accost', { id: woman.id })),
  }
}

const all = {
  isRecommended: 1,
  near: '1km',
  phone: 2,
  city: '上海',
  charm: 2,
  gifts: 3,
  guards: '150',
  posts: 1,
  found: 1,
  greeting: 200,
}

test.each<[string, Partial<Account>, Partial<typeof all>]>([
  ['shows everything by default', {}, {}],
  ['in stealth is not recommended', { open_stealth: ON }, { isRecommended: 0, near: '', posts: 0 }],
  ['without a name check cannot be in stealth', { open_stealth: ON, real_name_auth: 0 }, {}],
  [
    'who is about to leave cannot be found or greeted',
    { leaves_at: 1e15 },
    { isRecommended: 0, near: '', posts: 0, found: 0, greeting: 404 },
  ],
  ['can hide her city and distance', { hide_city: 1 }, { near: '', city: '' }],
  ['without a bound phone number is marked', { phone: '', wx_id: 'wx' }, { phone: 1 }],
  ['can hide her guards', { open_hide_guardian: ON }, { guards: '' }],
  ['can hide her charm level', { open_hide_level: OFF }, { charm: -1 }],
  ['can hide her gifts', { open_recv_gift_show: OFF }, { gifts: 0 }],
])('a woman %s', async (_, settings, difference) => {
  Object.assign(account, settings)
  expect(await seenBy(stranger)).toEqual({ ...all, ...difference })
  expect(
    (await friend.call('followList', { page: 1 })).list,
    'her fan still has her in his list',
  ).toHaveLength(1)
  expect((await woman.call('getGiftWall', { id: woman.id })).list.get(1), 'she sees her own gifts').toBe(3)
  expect((await woman.call('guardMineList', { page: 1 })).list, 'she sees her own guards').toHaveLength(1)
})

test('all replies agree on whether a viewer follows a woman and sees her online', async () => {
  account.always_online = true
  server.world.hidings.add(woman.id, stranger.id)
  const standing = async (viewer: TestClient) => {
    const page = await viewer.call('toUserInfo', { to_user_id: woman.id })
    const chat = await viewer.call('toChatUserInfo', { to_user_id: woman.id })
    const [row] = await viewer.call('getChatDialogInfo', { to_user_ids: String(woman.id) })
    const { list: people } = await viewer.call('recommendList', { ...first, type: 0 })
    return {
      online: [page, chat, row!, ...people].map(({ online }) => online),
      follow: [page, chat].map(({ follow }) => follow),
    }
  }
  expect(await standing(friend), 'he follows her').toEqual({ online: [1, 1, 1, 1], follow: [1, 1] })
  expect(await standing(stranger), 'she hides from him').toEqual({ online: [0, 0, 0, 0], follow: [0, 0] })
  account.registered = 1e12
  const { recent_online } = await stranger.call('toUserInfo', { to_user_id: woman.id })
  expect(recent_online, 'the time of her registration in place of her last visit').toMatch(/^2001/)
})

test('a personal page tells no more about its guards than the lists do', async () => {
  const { ta_guard_top, guard_rank } = await stranger.call('toUserInfo', { to_user_id: woman.id })
  for (const guard of [ta_guard_top, ...guard_rank])
    expect(Object.keys(guard).toSorted()).toEqual(Object.keys(UserSimpleListItem.shape).toSorted())
  account.open_hide_guardian = ON
  expect((await stranger.call('toUserInfo', { to_user_id: woman.id })).ta_guard_top).toEqual({})
})

test('a visitor in stealth does not appear in the list of visitors', async () => {
  account.open_stealth = ON
  await woman.call('toUserInfo', { to_user_id: stranger.id })
  expect((await stranger.call('recentVisit', { page: 1 })).list).toEqual([])
  account.open_stealth = OFF
  await woman.call('toUserInfo', { to_user_id: stranger.id })
  expect((await stranger.call('recentVisit', { page: 1 })).list).toHaveLength(1)
})

test('a man cannot follow a woman who has blocked him', async () => {
  const follow = () => codeOf(stranger.call('follow', { to_user_id: woman.id, type: ON }))
  server.world.intimacy.set(woman.id, stranger.id, 1000)
  await woman.call('black', { to_user_id: stranger.id, type: ON })
  expect(await follow()).toBe(403)
  await woman.call('black', { to_user_id: stranger.id, type: OFF })
  expect(await follow()).toBe(200)
})
