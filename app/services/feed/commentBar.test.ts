import { DynamicCommentListItem } from '@contract/records/feed'
import { autorun } from 'mobx'
import { beforeEach, expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { CommentBar } from './commentBar'
import { sentComments } from './commentDrafts'
import { DynamicItemStatModel } from './dynamicItemStatModel'

const server = vi.hoisted(() => ({
  dynamicComment: vi.fn(),
  dynamicCommentList: vi.fn(),
  dynamicInfo: vi.fn(),
  getDynamicNotifyStatus: vi.fn(),
}))
const toasts = vi.hoisted(() => [] as string[])
const device = vi.hoisted(() => new Map<string, string>())
vi.mock('@/platform/preferences', () => ({
  preferences: {
    get: (key: string) => device.get(key) ?? null,
    set: (key: string, value: string) => void device.set(key, value),
    remove: (key: string) => void device.delete(key),
    keys: () => [...device.keys()],
  },
}))
vi.mock('../net', () => ({ Net: server }))
vi.mock('../tellFailure', () => ({ tellFailure: () => toasts.push('failed') }))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => toasts.push(text) } }))

let posts = 0
const comment = (id: number, fields: object = {}) =>
  DynamicCommentListItem.read({
    id,
    user_id: 7,
    content: '',
    create_time: '',
    dynamic_id: posts,
    user: { nickname: `${id}` },
    ...fields,
  })

/** The bar of a window that has just been opened. */
async function started(): Promise<CommentBar> {
  vi.resetModules()
  ;(await import('@/core/global')).Global.profile.id = 1
  return new (await import('./commentBar')).CommentBar({ postId: posts, isReply: false })
}

beforeEach(() => {
  posts++ // drafts are kept by post, so each test uses another post
  Global.profile.id = 1
  toasts.length = 0
  for (const mock of Object.values(server)) mock.mockReset()
})

test('every comment keeps the answer that was begun for it', () => {
  const bar = new CommentBar({ postId: 0, isReply: true })
  const steps: [name: string, act: () => void, text: string, hint: string][] = [
    ['written before anything is chosen', () => bar.write('你好'), '你好', '回复评论'],
    ['meant for the first one that is', () => bar.choose(comment(1)), '你好', '回复 1'],
    ['another one begins empty', () => bar.choose(comment(2)), '', '回复 2'],
    ['and gets its own', () => bar.write('谢谢'), '谢谢', '回复 2'],
    ['back to the first', () => bar.choose(comment(1)), '你好', '回复 1'],
    ['a tap beside ends it', () => bar.leave(), '', '回复评论'],
    ['nothing is lost by that', () => bar.choose(comment(2)), '谢谢', '回复 2'],
    [
      'what has an answer takes no other',
      () => (bar.leave(), bar.write('嗯'), bar.choose(comment(1))),
      '你好',
      '回复 1',
    ],
    ['which waits where it was written', () => bar.leave(), '嗯', '回复评论'],
  ]
  let shown: string[] = []
  const stop = autorun(() => (shown = [bar.text, bar.hint]))
  for (const [name, act, text, hint] of steps) {
    act()
    expect(shown, name).toEqual([text, hint])
  }
  stop()
})

test('what was begun outlives the window, until it is sent', async () => {
  const bar = await started()
  bar.write('好看')
  const next = await started()
  expect(next.text).toBe('好看')
  server.dynamicComment.mockResolvedValue(comment(9))
  await next.send()
  expect((await started()).text).toBe('')
})

test('two taps send once, in a page that opens meanwhile too, and what is written by then stays', async () => {
  const onComment = vi.fn()
  sentComments.on('comment', onComment)
  const [bar, next] = [1, 2].map(() => new CommentBar({ postId: posts, isReply: false }))
  const written = comment(9, { user_id: 1, content: '好看' })
  server.dynamicComment.mockResolvedValue(written)
  await bar.send()
  bar.write('好看')
  const sending = [bar.send(), bar.send(), next.send()]
  expect(next.isSending).toBe(true)
  next.write('好看，在哪里')
  await Promise.all(sending)
  expect(server.dynamicComment.mock.calls).toEqual([
    [{ id: posts, category: 1, content: '好看', reply_id: 0 }],
  ])
  expect(onComment.mock.calls).toEqual([[{ postId: posts, comment: written }]])
  expect([bar.text, toasts]).toEqual(['好看，在哪里', ['不能发送空内容噢', '评论成功']])
})

test.each([
  ['as the server tells it, which a page may have heard before', { comment_num: 3 }, 3],
  ['or one more', null, 4],
])('after a comment their number is %s', async (_, told, expected) => {
  DynamicItemStatModel.parseInfo([{ id: posts, praise_num: 0, comment_num: 3, is_praise: 0 }])
  if (told) server.dynamicInfo.mockResolvedValue({ id: posts, ...told })
  else server.dynamicInfo.mockRejectedValue(new TransportFailure())
  server.dynamicComment.mockResolvedValue(comment(9))
  const bar = new CommentBar({ postId: posts, isReply: false })
  bar.write('好看')
  await bar.send()
  await vi.waitFor(() => expect(DynamicItemStatModel.get(posts).commentNum).toBe(expected))
})

test('a lost reply is no failure where the server has the text', async () => {
  server.dynamicComment.mockRejectedValue(new TransportFailure())
  const [old, mine] = [8, 9].map((id) => comment(id, { user_id: 1, content: '好看' }))
  const cases: [name: string, answered: boolean, held: DynamicCommentListItem[], toast: string][] = [
    ['a comment that has come', false, [mine!, old!], '评论成功'],
    ['the same text of another day', false, [old!], 'failed'],
    ['an answer that has come', true, [], '回复成功'],
  ]
  for (const [name, isAnswer, list, toast] of cases) {
    const bar = new CommentBar({ postId: posts, isReply: isAnswer, newest: () => 8 })
    server.dynamicCommentList.mockResolvedValue({ list, last_id: 0 })
    server.getDynamicNotifyStatus.mockResolvedValue({ list: new Map([[3, 2]]) })
    if (isAnswer) bar.choose(comment(3))
    bar.write('好看')
    await bar.send()
    expect([toasts.pop(), bar.text], name).toEqual([toast, toast === 'failed' ? '好看' : ''])
  }
})

test('a comment of which nobody knows whether it came is looked for first, in the next window too', async () => {
  server.dynamicComment.mockRejectedValue(new TransportFailure())
  server.dynamicCommentList
    .mockRejectedValueOnce(new TransportFailure())
    .mockResolvedValue({ list: [comment(9, { user_id: 1, content: '好看' })], last_id: 0 })
  const bar = new CommentBar({ postId: posts, isReply: false })
  bar.write('好看')
  await bar.send()
  await (await started()).send()
  expect(toasts).toEqual(['failed', '评论成功'])
  expect(server.dynamicComment).toHaveBeenCalledOnce()
})

test('an answer needs a comment', async () => {
  const bar = new CommentBar({ postId: posts, isReply: true })
  bar.write('谢谢')
  await bar.send()
  expect(toasts).toEqual(['还没选择要回复的TA哦~'])
})

test('the next user finds nothing of what the last one has begun', () => {
  const text = () => new CommentBar({ postId: posts, isReply: false }).text
  new CommentBar({ postId: posts, isReply: false }).write('好看')
  expect(text()).toBe('好看')
  clearLoginInfo()
  Global.profile.id = 2
  expect(text()).toBe('')
})
