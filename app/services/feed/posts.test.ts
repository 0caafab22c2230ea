import { PostKind, RefusalCode } from '@contract/codes'
import { DynamicItemRsp } from '@contract/records/feed'
import { beforeEach, expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { relationChanges } from '../relations/relations'
import { commentList } from './comments'
import { DynamicItemStatModel } from './dynamicItemStatModel'
import { Feed, postList, Posts } from './posts'

const server = vi.hoisted(() => ({
  dynamicPraise: vi.fn(),
  dynamicInfo: vi.fn(),
  dynamicRemove: vi.fn(),
  dynamicCommentList: vi.fn(),
}))
const told = vi.hoisted(() => vi.fn())
vi.mock('../net', () => ({ Net: server }))
vi.mock('../tellFailure', () => ({ tellFailure: told }))
vi.mock('../mine/userStatusManager', () => ({
  UserStatusManager: { statisticInfoReset: (send: () => unknown) => send() },
}))
vi.mock('../personal/personalUserInfoData', () => ({ PersonalUserInfoData: { reset() {} } }))

const post = (id: number, fields: object = {}) =>
  DynamicItemRsp.read({
    id,
    user_id: 7,
    topic_id: 0,
    topic_content: '',
    content: '',
    resource_type: PostKind.PICTURES,
    resource: [],
    create_time: '',
    user_avatar_frame: 0,
    is_black: 0,
    member_flg: 0,
    praise_num: 4,
    ...fields,
  })

/** Posts with these ids; a negative id makes a hidden post. */
const page = (...ids: number[]) => ids.map((id) => post(Math.abs(id), { is_black: id < 0 ? 1 : 0 }))
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => from + at)
const hidden = (from: number, to: number) => range(from, to).map((id) => -id)

beforeEach(() => {
  Global.profile.id = 1
  for (const mock of [...Object.values(server), told]) mock.mockReset()
  DynamicItemStatModel.clear()
})

test('if all posts of a page are hidden, the list loads the next page', async () => {
  const cases: [name: string, pages: number[][], shown: number[], hasMore: boolean][] = [
    ['the last post of a page is hidden', [[...range(1, 9), -10], [11]], range(1, 9), true],
    ['a whole page is hidden', [hidden(1, 10), [...range(11, 20)]], range(11, 20), true],
    ['two pages are hidden, and a short one follows', [hidden(1, 10), hidden(11, 20), [21]], [21], false],
    ['everything is hidden', [hidden(1, 10), hidden(11, 13)], [], false],
    ['hidden posts count for the length of a page', [[1, ...hidden(2, 9)]], [1], false],
  ]
  for (const [name, pages, shown, hasMore] of cases) {
    const list = postList('page', async (start) => ({ list: page(...pages[start.page - 1]!), last_id: null }))
    await list.refresh()
    expect([list.items.map(({ id }) => id), list.hasMore, list.isLoaded], name).toEqual([
      shown,
      hasMore,
      true,
    ])
  }
})

test('a list whose pages are requested by last_id ends if the server sends none', async () => {
  const list = postList('last_id', async () => ({ list: page(...range(1, 10)), last_id: null }))
  await list.refresh()
  expect(list.hasMore).toBe(false)
})

test('a refresh ignores the reply to an earlier request for the next page', async () => {
  const answers: ((ids: number[]) => void)[] = []
  const list = postList(
    'page',
    () => new Promise((resolve) => answers.push((ids) => resolve({ list: page(...ids), last_id: null }))),
  )
  const first = list.refresh()
  answers[0]!(range(11, 20))
  await first
  const [next, again] = [list.more(), list.refresh()]
  answers[2]!(range(21, 30))
  await again
  answers[1]!(range(1, 10))
  await next
  expect(list.items.map(({ id }) => id)).toEqual(range(21, 30))
})

test.each([
  ['the reply comes', [{}], null, 5, 0],
  ['the reply got lost', [new TransportFailure()], { is_praise: 1, praise_num: 5 }, 5, 0],
  ['the request got lost', [new TransportFailure()], { is_praise: 0, praise_num: 4 }, 4, 1],
])('a double tap on "like" counts correctly if %s', async (_, [outcome], info, praises, failures) => {
  const praised = post(info ? praises + 100 : 99)
  DynamicItemStatModel.parseInfo([praised], Date.now() + 1)
  if (outcome instanceof Error) server.dynamicPraise.mockRejectedValue(outcome)
  else server.dynamicPraise.mockResolvedValue(outcome)
  server.dynamicInfo.mockResolvedValue({ ...praised, ...info })
  await Promise.all([Posts.praise(praised), Posts.praise(praised)])
  expect(server.dynamicPraise).toHaveBeenCalledTimes(1)
  expect(DynamicItemStatModel.get(praised.id).praiseNum).toBe(praises)
  expect(told).toHaveBeenCalledTimes(failures)
})

test('a deleted post leaves every list for good, and so do the posts of a blocked user', async () => {
  const feeds = [1, 2].map(
    () => new Feed(postList('page', async () => ({ list: page(201, 202, 203), last_id: null }))),
  )
  for (const feed of feeds) feed.start()
  await vi.waitFor(() => expect(feeds.every(({ posts }) => posts.isLoaded)).toBe(true))
  server.dynamicRemove.mockRejectedValueOnce(new TransportFailure()).mockResolvedValue({})
  await Posts.remove(post(202))
  const ids = () => feeds.map(({ posts }) => posts.items.map(({ id }) => id))
  expect(ids()).toEqual([
    [201, 203],
    [201, 203],
  ])
  await feeds[0]!.posts.refresh()
  expect(ids()[0]).toEqual([201, 203])
  for (const userId of [8, 7]) {
    relationChanges.emit('blocked', { userId, isBlack: true })
    expect(ids()[0], `${userId} is blocked`).toHaveLength(userId === 7 ? 0 : 2)
  }
  for (const feed of feeds) feed.dispose()
})

test('if the server no longer finds the comments of a post, the post counts as deleted', async () => {
  const [gone, kept] = [post(301), post(302)]
  for (const [one, error] of [
    [gone, new ServerRefusal(RefusalCode.NOT_FOUND, '')],
    [kept, new TransportFailure()],
  ] as const) {
    server.dynamicCommentList.mockRejectedValue(error)
    await commentList(one).refresh()
  }
  expect([gone, kept].map(({ id }) => Posts.isRemoved(id))).toEqual([true, false])
})

test('when the comments of a post are loaded, the number of comments is updated, too', async () => {
  const listed = post(401, { comment_num: 1 })
  DynamicItemStatModel.parseInfo([listed])
  server.dynamicInfo.mockResolvedValue({ ...listed, comment_num: 19 })
  server.dynamicCommentList.mockResolvedValue({ list: [], last_id: 0 })
  await commentList(listed).refresh()
  await vi.waitFor(() => expect(DynamicItemStatModel.get(401).commentNum).toBe(19))
})
