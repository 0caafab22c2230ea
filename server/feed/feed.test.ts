import { FEMALE, MALE, MessageKind, ON, PostKind, REVIEWING } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { DynamicReleaseReq } from '@contract/records/feed'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'
import { ANSWER, ANSWERED, OPEN, REMOVED } from './comments'
import { OF_USER, TOPIC } from './handlers'

const { OWN_MEDIA, SQUARE } = UploadKind
const RECOMMENDED = 3
/** `category` of a request that writes a comment. */
const COMMENT = 1
/** `black_status` of an account. */
const [NORMAL, BLACKLISTED] = [0, 1]

let server: RunningServer
let [publisher, reader, third]: TestClient[] = []

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.' })
  const people = [0, 1, 2].map(() => new TestClient(server))
  ;[publisher, reader, third] = people
  await publisher.signUp('13800000001', '小鹿', FEMALE)
  await reader.signUp('13800000002', '阿泽', MALE)
  await third.signUp('13800000003', '北岸', MALE)
})
afterEach(() => server.close())

const decide = (isApproved: boolean) =>
  server.world.reviews.decide(server.world.reviews.open[0]!.id, isApproved)

const text = (fields: Partial<DynamicReleaseReq>): DynamicReleaseReq => ({
  type: PostKind.PICTURES,
  topic_id: 0,
  content: '今天的云',
  resource: [],
  location: '',
  longitude: '',
  latitude: '',
  ...fields,
})

const list = (client: TestClient, type: number, fields = {}) =>
  client.call('dynamicList', { page: 1, type, last_id: 0, topic_id: 0, to_user_id: 0, ...fields })

async function post(): Promise<number> {
  await publisher.call('dynamicRelease', text({ resource: [await publisher.put(SQUARE, 'image/jpeg')] }))
  decide(true)
  return server.world.posts.all[0]!.id
}

test('a reader can like a post, and takes the like back by liking it again', async () => {
  const id = await post()
  const seenBy = async (client: TestClient) => {
    const [item] = (await list(client, RECOMMENDED)).list
    return [item!.praise_num, item!.is_praise]
  }
  await reader.call('dynamicPraise', { id })
  expect([await seenBy(reader), await seenBy(third)]).toEqual([
    [1, 1],
    [1, 0],
  ])
  await reader.call('dynamicPraise', { id })
  expect(await seenBy(reader)).toEqual([0, 0])
})

test("a post needs the author's own files, and a repeated request makes no second post", async () => {
  const [own, video] = [
    await publisher.put(SQUARE, 'image/jpeg'),
    await publisher.put(SQUARE, 'video/quicktime'),
  ]
  const foreign = await reader.put(SQUARE, 'image/jpeg')
  const album = await publisher.put(OWN_MEDIA, 'image/jpeg')
  const cases: [string, Partial<DynamicReleaseReq>, number][] = [
    ['no picture', {}, 400],
    ["another user's picture", { resource: [own, foreign] }, 400],
    ['a picture uploaded for the album', { resource: [album] }, 400],
    ['too many pictures', { resource: [own, own, own, own] }, 400],
    ['a video as a picture', { resource: [video] }, 400],
    ['a video without its cover', { type: PostKind.VIDEO, resource: [video, '0.56'] }, 400],
    ['a video without its size', { type: PostKind.VIDEO, resource: [video, own, '0.00'] }, 400],
    ['an unknown topic', { resource: [own], topic_id: 99 }, 404],
    ['no text', { resource: [own], content: '' }, 400],
    ['a video', { type: PostKind.VIDEO, resource: [video, own, '0.56'] }, 200],
    ['the same video again', { type: PostKind.VIDEO, resource: [video, own, '0.56'] }, 200],
  ]
  for (const [name, fields, code] of cases)
    expect(await codeOf(publisher.call('dynamicRelease', text(fields))), name).toBe(code)
  expect(await publisher.call('userStatisticInfo')).toMatchObject({ dynamic_num: 1 })
})

test.each([
  ['replaces the first one if that is under review', null, ['昨天的云']],
  ['replaces the first one if that was refused', false, ['昨天的云']],
  ['is a second post if the first one was approved', true, ['昨天的云', '今天的云']],
])('a post that is sent again with changes %s', async (_, verdict, left) => {
  const resource = [await publisher.put(SQUARE, 'image/jpeg'), await publisher.put(SQUARE, 'image/jpeg')]
  await publisher.call('dynamicRelease', text({ resource }))
  if (verdict !== null) decide(verdict)
  await publisher.call('dynamicRelease', text({ resource: [resource[1]!], content: '昨天的云' }))
  const { list: own } = await list(publisher, OF_USER, { to_user_id: publisher.id })
  expect(own.map(({ content }) => content)).toEqual(left)
  expect(server.world.reviews.open).toMatchObject([{ text: '昨天的云' }])
})

test('others see a post once it is approved, and posts of a blocked author are marked', async () => {
  const resource = [await publisher.put(SQUARE, 'image/jpeg')]
  const place = { location: '加我微信', longitude: '121.4', latitude: '31.2' }
  await publisher.call('dynamicRelease', text({ resource, topic_id: 1, ...place }))
  const { id } = server.world.posts.all[0]!
  const ofPublisher = (client: TestClient) => list(client, OF_USER, { to_user_id: publisher.id })
  expect((await ofPublisher(publisher)).list).toMatchObject([{ id, status: REVIEWING }])
  expect((await ofPublisher(reader)).list).toEqual([])
  expect((await list(reader, TOPIC, { topic_id: 1 })).list.some((post) => post.id === id)).toBe(false)
  expect(await codeOf(reader.call('dynamicInfo', { id }))).toBe(404)
  decide(true)
  expect((await list(reader, RECOMMENDED)).list[0]).toMatchObject({ id, is_black: 0, location: '上海' })
  await reader.call('black', { to_user_id: publisher.id, type: ON })
  expect((await list(reader, RECOMMENDED)).list[0]).toMatchObject({ id, is_black: 1 })
})

test('a comment is visible only to its writer and the author of the post, who can answer it once', async () => {
  const id = await post()
  const write = (client: TestClient, content: string, reply_id = 0) =>
    client.call('dynamicComment', { id, category: reply_id ? ANSWER : COMMENT, content, reply_id })
  const comment = await write(reader, '真好看')
  const read = async (client: TestClient) =>
    (await client.call('dynamicCommentList', { id, type: 1, last_id: 0 })).list.map(({ content }) => content)
  expect([await read(publisher), await read(reader), await read(third)]).toEqual([['真好看'], ['真好看'], []])

  expect(await codeOf(write(third, '谢谢', comment.id)), 'not his post').toBe(403)
  expect(await write(publisher, '谢谢', comment.id)).toMatchObject({ id: comment.id, reply_content: '谢谢' })
  expect(await codeOf(write(publisher, '再谢', comment.id))).toBe(403)
  expect(await reader.call('notifyUnread')).toMatchObject({ dynamic_num: 1 })

  const state = async (client: TestClient) =>
    (await client.call('getDynamicNotifyStatus', { to_user_ids: String(comment.id) })).list.get(comment.id)
  expect([await state(publisher), await state(third)]).toEqual([ANSWERED, undefined])
  const remove = (client: TestClient) => client.call('dynamicCommentRemove', { id, last_id: comment.id })
  expect(await codeOf(remove(third))).toBe(403)
  await remove(publisher)
  expect(await state(publisher)).toBe(REMOVED)

  await publisher.call('black', { to_user_id: third.id, type: ON })
  expect(await codeOf(write(third, '在吗'))).toBe(403)
})

test('comments and answers of a blacklisted user are visible only to that user', async () => {
  const id = await post()
  const { accounts, messages } = server.world
  const mark = (client: TestClient, black_status: number) =>
    Object.assign(accounts.get(client.id)!, { black_status })
  const write = (client: TestClient, content: string, reply_id = 0) =>
    client.call('dynamicComment', { id, category: reply_id ? ANSWER : COMMENT, content, reply_id })
  const read = async (client: TestClient, comment: number) => {
    const { list } = await client.call('dynamicCommentList', { id, type: 1, last_id: 0 })
    const { comment_num } = await client.call('dynamicInfo', { id })
    const states = await client.call('getDynamicNotifyStatus', { to_user_ids: String(comment) })
    const shown = list.map(({ content, reply_content }) => [content, reply_content])
    return [comment_num, shown, states.list.get(comment)]
  }
  server.world.posts.onComment = () => expect.unreachable('seen by others')
  const signal = vi.spyOn(messages, 'signal')
  mark(reader, BLACKLISTED)
  const { id: hidden } = await write(reader, '看我')
  expect(signal).not.toHaveBeenCalled()
  expect(await read(reader, hidden)).toEqual([1, [['看我', null]], OPEN])
  expect(await read(publisher, hidden)).toEqual([0, [], undefined])
  expect(await codeOf(write(publisher, '谢谢', hidden))).toBe(404)

  server.world.posts.onComment = () => {}
  mark(reader, NORMAL)
  const { id: heard } = await write(reader, '真好看')
  signal.mockClear()
  mark(publisher, BLACKLISTED)
  expect(await write(publisher, '加我', heard)).toMatchObject({ reply_content: '加我' })
  expect(signal).not.toHaveBeenCalled()
  expect(await read(publisher, heard)).toEqual([1, [['真好看', '加我']], ANSWERED])
  const own = [
    ['真好看', null],
    ['看我', null],
  ]
  expect(await read(reader, heard)).toEqual([2, own, OPEN])
})

test('the server limits how often a user comments and posts', async () => {
  const id = await post()
  const write = () =>
    codeOf(reader.call('dynamicComment', { id, category: COMMENT, content: '好', reply_id: 0 }))
  const codes = []
  for (let times = 0; times < 22; times++) codes.push(await write())
  expect(codes.lastIndexOf(200)).toBe(19)
  expect(codes.slice(20)).toEqual([429, 429])
  expect(await reader.call('notifyUnread')).toMatchObject({ dynamic_num: 0 })
  expect(await publisher.call('notifyUnread')).toMatchObject({ dynamic_num: 20 })
  const posts = []
  for (let times = 1; times < 11; times++) posts.push(await codeOf(post()))
  expect(posts.indexOf(429), 'the eleventh post').toBe(9)
})

test('a man whom a woman greets receives her latest video post, once', async () => {
  const [film, cover] = [await publisher.put(SQUARE, 'video/mp4'), await publisher.put(SQUARE, 'image/jpeg')]
  await publisher.call('dynamicRelease', text({ type: PostKind.VIDEO, resource: [film, cover, '0.56'] }))
  decide(true)
  await post()
  const { accounts, sending, messages } = server.world
  const [woman, man] = [accounts.get(publisher.id)!, accounts.get(reader.id)!]
  const posted = vi.spyOn(messages, 'post')
  for (const kind of [MessageKind.GREETING, MessageKind.TEXT])
    sending.deliver(sending.make(woman, man, { kind, content: '你好' }))
  expect(posted.mock.calls.map(([{ message_type }]) => message_type)).toEqual([
    MessageKind.GREETING,
    MessageKind.LATEST_POST,
    MessageKind.TEXT,
  ])
  expect(posted.mock.calls[1]![0].attr).toMatchObject({
    dynamic_media: [{ resource: cover, video_resource: film, size: '0.56' }],
  })
})

test('only the author can delete a post, and a list goes on after a deleted post', async () => {
  const id = await post()
  expect(await codeOf(reader.call('dynamicRemove', { id }))).toBe(403)
  const seen = new Set<number>()
  for (let last_id = 0, full = true; full;) {
    const page = await list(reader, TOPIC, { topic_id: 1, last_id })
    for (const { id } of page.list) seen.add(id)
    last_id = page.last_id!
    server.world.posts.remove(server.world.posts.find(last_id)!)
    full = page.list.length === 10
  }
  expect(seen.size).toBeGreaterThan(15)
  expect(await publisher.call('dynamicRemove', { id })).toMatchObject({ dynamic_num: 0 })
  expect(await codeOf(publisher.call('dynamicRemove', { id })), 'a repeated request').toBe(200)
  expect(await codeOf(reader.call('dynamicInfo', { id }))).toBe(404)
})
