import { PASSED, PostKind, REVIEWING } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type RunningServer, startServer } from '../start'
import { couple, codeOf, type TestClient } from '../testClient'
import { POST, USER } from './handlers'
import { answerTo, questionGroups } from './questions'

let server: RunningServer
let man: TestClient
let woman: TestClient

beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
  ;[man, woman] = await couple(server)
})
afterAll(() => server.close())

const complaint = { content: '骗钱', contact: '', contact_type: 0, type: 7, scene: USER }
const open = () => server.world.reviews.open.map(({ kind, text, files }) => ({ kind, text, files }))

test('a report needs pictures that its sender uploaded for it, and only reviewers see them', async () => {
  const own = await man.put(UploadKind.EVIDENCE, 'image/png')
  const report = (pic: string[], changes = {}) =>
    codeOf(man.call('report', { ...complaint, to_user_id: woman.id, pic, ...changes }))
  const cases: [string, string[], object, number][] = [
    ['no picture', [], {}, 400],
    ["another user's picture", [own, await woman.put(UploadKind.EVIDENCE, 'image/png')], {}, 400],
    ['a picture uploaded for another purpose', [await man.put(UploadKind.UNSEEN, 'image/png')], {}, 400],
    ['a picture from another website', ['https://example.com/a.png'], {}, 400],
    ['no reason', [own], { type: null }, 400],
    ['a report about the sender', [own], { to_user_id: man.id }, 404],
    ['a report about an unknown user', [own], { to_user_id: 99 }, 404],
    ['a correct report', [own], {}, 200],
    ['the report again, after a lost reply', [own], { content: '骗钱，还骂人' }, 200],
  ]
  for (const [name, pic, changes, code] of cases) expect(await report(pic, changes), name).toBe(code)
  expect(open()).toEqual([
    { kind: '举报', text: `用户${woman.id} 小鹿：诈骗恶意诱导\n骗钱，还骂人`, files: [own] },
  ])
  expect(server.world.uploads.get(own.replace('/files/', ''))).toBeNull()
  expect(server.world.uploads.forReview(own)).not.toBeNull()
})

test('a deleted post can be reported, with its text until the author deletes the account', async () => {
  const { accounts, posts, reviews } = server.world
  const author = accounts.get(woman.id)!
  const draft = { author, type: PostKind.PICTURES, topic: null, content: '转账给我', media: [], created: 0 }
  const [seen, unseen] = [PASSED, REVIEWING].map((status) => posts.add({ ...draft, status }))
  const report = async (id: number) => {
    const pic = [await man.put(UploadKind.EVIDENCE, 'image/png')]
    const code = await codeOf(man.call('report', { ...complaint, scene: POST, to_user_id: id, pic }))
    return code === 200 ? reviews.open.at(-1)!.text : code
  }
  for (const post of [seen!, unseen!]) posts.remove(post)
  expect(await report(seen!.id)).toContain(`用户${woman.id} 小鹿“转账给我”`)
  expect(await report(unseen!.id), 'nobody could read it').toBe(404)
  posts.forget(author)
  expect(await report(seen!.id)).toContain(`用户${woman.id} 小鹿“”`)
})

test('the server limits the complaints of a user, and does not count repeated ones', async () => {
  const complain = async (pic: string) => codeOf(woman.call('feedback', { ...complaint, pic: [pic] }))
  const pictures = await Promise.all(
    Array.from({ length: 11 }, () => woman.put(UploadKind.EVIDENCE, 'image/png')),
  )
  const codes = []
  for (const picture of [pictures[0]!, ...pictures]) codes.push(await complain(picture))
  expect(codes).toEqual([...Array.from({ length: 11 }, () => 200), 429])
})

test.each([
  ['1', /支付成功后/],
  ['我忘记密码了', /核实监护人/],
  ['他让我先转账', /诈骗/],
  ['今天天气不错', /还没有现成的答案[^]*1\. /],
])('customer service answers "%s" with %s', (text, expected) => expect(answerTo(text)).toMatch(expected))

test('every help question has an answer, and one group has more questions than fit on the page', async () => {
  const { group, question } = await man.call('autoQuestion')
  expect(group.map(({ type }) => question[type]!.length > 0)).toEqual(group.map(() => true))
  expect(questionGroups.some(({ questions }) => questions.length > 6)).toBe(true)
  for (const { id } of Object.values(question).flat())
    expect((await man.call('autoQuestionInfo', { id })).content).not.toBe('')
})

test('a user who forgot the password of teenager mode can ask customer service to end the mode', async () => {
  const ask = async (authorization = '') => {
    const headers = { 'Content-Type': 'application/json', cookie: `authorization=${authorization}` }
    const body = JSON.stringify({ text: '忘记密码了' })
    await fetch(`${man.base}/h5/kefu`, { method: 'POST', headers, body })
  }
  const account = server.world.accounts.get(man.id)!
  await man.call('adolescentModeOpen', { psw: '1234' })
  const before = open().length
  for (const token of ['', woman.token, man.token, man.token]) await ask(token)
  expect(open().length).toBe(before + 1)
  server.world.reviews.decide(server.world.reviews.open.at(-1)!.id, true)
  expect(account.adolescent_lock).toBe('')
})
