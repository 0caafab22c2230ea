import { DynamicCommentListItem } from '@contract/records/feed'
import { autorun } from 'mobx'
import { beforeEach, expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { CommentBar } from './commentBar'
import { sentComments } from './commentDrafts'
import { DynamicItemStatModel } from './dynamicItemStatModel'
import { NotifyState } from './dynamicNotifyStatModel'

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

test('the user can begin an answer to each comment, and finds it again', () => {
  const bar = new CommentBar({ postId: 0, isReply: true })
  const steps: [name: string, act: () => void, text: string, hint: string][] = [
    ['the user writes before a comment is chosen', () => bar.write('你好'), '你好', '回复评论'],
    [
      'the text becomes the answer to the first chosen comment',
      () => bar.choose(comment(1)),
      '你好',
      '回复 1',
    ],
    ['the answer to another comment is empty', () => bar.choose(comment(2)), '', '回复 2'],
    ['the other comment gets its own answer', () => bar.write('谢谢'), '谢谢', '回复 2'],
    ['the first comment has kept its answer', () => bar.choose(comment(1)), '你好', '回复 1'],
    ['after a tap beside the bar no comment is chosen', () => bar.leave(), '', '回复评论'],
    ['the other comment has kept its answer, too', () => bar.choose(comment(2)), '谢谢', '回复 2'],
    [
      'a new text does not replace the answer to the first comment',
      () => (bar.leave(), bar.write('嗯'), bar.choose(comment(1))),
      '你好',
      '回复 1',
    ],
    ['the new text is still there when no comment is chosen', () => bar.leave(), '嗯', '回复评论'],
  ]
  let shown: string[] = []
  const stop = autorun(() => (shown = [bar.text, bar.hint]))
  for (const [name, act, text, hint] of steps) {
    act()
    expect(shown, name).toEqual([text, hint])
  }
  stop()
})

test('a comment that the user has begun survives a reload, until it is sent', async () => {
  const bar = await started()
  bar.write('好看')
  const next = await started()
  expect(next.text).toBe('好看')
  server.dynamicComment.mockResolvedValue(comment(9))
  await next.send()
  expect((await started()).text).toBe('')
})

test('several taps, even on two pages, send a comment once, and what is written meanwhile stays', async () => {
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
  ['is taken from the server, since it may already include the new one', { comment_num: 3 }, 3],
  ['grows by one if the server does not answer', null, 4],
])('after a new comment, the number of comments %s', async (_, told, expected) => {
  DynamicItemStatModel.parseInfo([{ id: posts, praise_num: 0, comment_num: 3, is_praise: 0 }])
  if (told) server.dynamicInfo.mockResolvedValue({ id: posts, ...told })
  else server.dynamicInfo.mockRejectedValue(new TransportFailure())
  server.dynamicComment.mockResolvedValue(comment(9))
  const bar = new CommentBar({ postId: posts, isReply: false })
  bar.write('好看')
  await bar.send()
  await vi.waitFor(() => expect(DynamicItemStatModel.get(posts).commentNum).toBe(expected))
})

test('if the reply to a comment gets lost, the app looks whether the server has it', async () => {
  server.dynamicComment.mockRejectedValue(new TransportFailure())
  const [old, mine] = [8, 9].map((id) => comment(id, { user_id: 1, content: '好看' }))
  const cases: [name: string, answered: boolean, held: DynamicCommentListItem[], toast: string][] = [
    ['the server has the comment', false, [mine!, old!], '评论成功'],
    ['the server has only an older comment with the same text', false, [old!], 'failed'],
    ['the server has the answer', true, [], '回复成功'],
  ]
  for (const [name, isAnswer, list, toast] of cases) {
    const bar = new CommentBar({ postId: posts, isReply: isAnswer, newest: () => 8 })
    server.dynamicCommentList.mockResolvedValue({ list, last_id: 0 })
    server.getDynamicNotifyStatus.mockResolvedValue({ list: new Map([[3, NotifyState.ANSWERED]]) })
    if (isAnswer) bar.choose(comment(3))
    bar.write('好看')
    await bar.send()
    expect([toasts.pop(), bar.text], name).toEqual([toast, toast === 'failed' ? '好看' : ''])
  }
})

test('if it is unknown whether a comment was sent, the next try first looks for it', async () => {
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

test('an answer is not sent before a comment is chosen', async () => {
  const bar = new CommentBar({ postId: posts, isReply: true })
  bar.write('谢谢')
  await bar.send()
  expect(toasts).toEqual(['还没选择要回复的TA哦~'])
})

test('a logout deletes the comments that the user has begun', () => {
  const text = () => new CommentBar({ postId: posts, isReply: false }).text
  new CommentBar({ postId: posts, isReply: false }).write('好看')
  expect(text()).toBe('好看')
  clearLoginInfo()
  Global.profile.id = 2
  expect(text()).toBe('')
})
