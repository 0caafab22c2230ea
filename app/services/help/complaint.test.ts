import { beforeEach, expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { Declined, TransportFailure } from '@/core/net/failures'
import { layers } from '@/navigation/layers'
import { Complaint } from './complaint'

const app = vi.hoisted(() => ({
  told: [] as string[],
  sent: [] as object[],
  uploads: 0,
  upload: async (file: Blob) => file.type,
  report: async () => {},
}))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => void app.told.push(text) } }))
vi.mock('@/core/keptRecords', () => ({
  KeptRecords: class {
    get() {}
    set() {}
    delete() {}
  },
}))
vi.mock('../media/upload', () => ({ upload: (file: Blob) => app.upload(file) }))
vi.mock('../net', () => {
  const send = (request: object) => {
    app.sent.push(request)
    return app.report()
  }
  return { Net: { report: send, feedback: send } }
})

const pictures = (count: number) => Array.from({ length: count }, (_, index) => new Blob([`${index}`]))

beforeEach(() => {
  Object.assign(app, { told: [], sent: [], uploads: 0, report: async () => {} })
  app.upload = async () => `/files/${++app.uploads}`
})

test.each([
  [0, 6, 6, []],
  [4, 2, 6, []],
  [4, 3, 6, ['只能上传6张图片哦~']],
  [0, 7, 6, ['只能上传6张图片哦~']],
  [3, 0, 3, []],
])('a complaint with %i pictures to which the user adds %i has %i', (held, more, expected, told) => {
  const complaint = new Complaint(null)
  complaint.add(pictures(held))
  const first = complaint.pictures
  complaint.add(pictures(more))
  expect(complaint.pictures.length).toBe(expected)
  expect(complaint.pictures.slice(0, held)).toEqual(first)
  expect(app.told).toEqual(told)
})

const post = { targetId: 7, targetKind: 2 } as const

test.each([
  ['a report without a reason is not sent', post, { detail: '广告' }, 1, '要选择举报理由哦~'],
  ['a report without a text is not sent', post, { reason: 5 }, 1, '要填写举报原因哦~'],
  [
    'a report without pictures is not sent',
    post,
    { reason: 5, detail: ' ' },
    0,
    '麻烦上传相关图片,方便我们识别哦~',
  ],
  ['a complete report is sent', post, { reason: 5, detail: ' ' }, 1, '感谢您的举报,我们会尽快处理'],
  ['feedback without a text is not sent', null, {}, 1, '要填写举报原因哦~'],
  ['complete feedback is sent', null, { detail: '闪退' }, 1, '感谢您的反馈,我们会尽快处理'],
])('%s', async (_, target, written, count, told) => {
  const complaint = Object.assign(new Complaint(target), written)
  complaint.add(pictures(count))
  await complaint.submit()
  expect(app.told).toEqual([told])
  expect(app.sent.length).toBe(told.startsWith('感谢') ? 1 : 0)
  if (app.sent.length && target)
    expect(app.sent[0]).toMatchObject({ to_user_id: 7, scene: 2, type: 5, contact_type: 0, contact: '' })
  if (app.sent.length) expect(complaint).toMatchObject({ reason: 0, detail: '', pictures: [] })
})

test('after a failure, the complaint stays, and its stored pictures are not uploaded again', async () => {
  const complaint = Object.assign(new Complaint(null), { detail: '闪退' })
  complaint.add(pictures(2))
  const store = app.upload
  app.upload = async (file) => {
    if (file === complaint.pictures[1]!.file) throw new Declined('no picture')
    return store(file)
  }
  await complaint.submit()
  expect([app.told, app.sent, complaint.failed]).toEqual([['图片上传失败~'], [], complaint.pictures[1]])

  app.upload = store
  app.report = async () => {
    throw new TransportFailure('no answer')
  }
  await complaint.submit()
  expect([complaint.detail, complaint.pictures.length, layers.loadingSign]).toEqual(['闪退', 2, undefined])
  app.report = async () => {}
  await complaint.submit()
  expect(app.sent).toEqual([app.sent[1], app.sent[1]])
  expect(app.uploads).toBe(2)
})

test('a complaint whose page is opened again still has its pictures, and is sent only once', async () => {
  const complaint = Object.assign(Complaint.about(post), { reason: 5, detail: '广告' })
  complaint.add(pictures(1))
  expect(Complaint.about({ ...post, targetId: 8 }).pictures).toEqual([])
  const sending = complaint.submit()
  const reopened = Complaint.about({ ...post })
  expect(reopened.pictures).toHaveLength(1)
  await Promise.all([sending, reopened.submit()])
  expect(app.sent).toHaveLength(1)
  expect(Complaint.about(post).pictures).toEqual([])
})

test('a logout deletes the pictures of a complaint', () => {
  Complaint.about(post).add(pictures(2))
  clearLoginInfo()
  expect(Complaint.about(post).pictures).toEqual([])
})
