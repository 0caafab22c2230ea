import { MALE, RefusalCode } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'
import { WECHAT } from './handlers'

let server: RunningServer
let man: TestClient
let other: TestClient

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
  man = new TestClient(server)
  other = new TestClient(server)
  await man.signUp('13800000001', '周一', MALE)
  await other.signUp('13800000002', '周二', MALE)
})
afterEach(() => server.close())

/** Uploads a recording, and returns its address. */
const put = (client: TestClient, contentType: string) => client.put(UploadKind.OWN_MEDIA, contentType)

test('a user must give the right confirmation before a recharge, and only reviewers see recordings', async () => {
  const { demands, reviews, uploads, accounts } = server.world
  const account = accounts.get(man.id)!
  const order = () => codeOf(man.call('rechargeBuy', { id: 1, type: WECHAT }))
  const reply = (module_key: string, content: string) =>
    codeOf(man.call('finishRechargeRemind', { module_key, content }))
  const voice = await put(man, 'audio/webm')
  const quiz = (first: string) =>
    JSON.stringify([
      { a: '有人说充值后就能线下见面，应该怎么做？', q: first },
      { a: '充值的金豆可以提现或转账给他人吗？', q: '不可以' },
    ])
  const cases: [key: string, wrong: string[], right: string][] = [
    ['remind_fraud_popup', ['x'], ''],
    ['word_sure', ['', '我是自愿充值 '], '我是自愿充值'],
    ['audio_sure', ['', await put(other, 'audio/webm'), await put(man, 'video/webm')], voice],
    ['video_sure', [voice], await put(man, 'video/webm')],
    ['common_answer', ['', '[]', quiz('先充值再说')], quiz('拒绝并举报')],
  ]
  for (const [key, wrong, right] of cases) {
    demands.set(account, key)
    for (const content of wrong) expect(await reply(key, content), `${key}: ${content}`).toBe(400)
    expect(await reply('other', right), key).toBe(400)
    expect(await order(), key).toBe(RefusalCode.CONFIRM_FIRST)
    expect(await reply(key, right), key).toBe(200)
    expect(await order(), key).toBe(200)
  }
  expect(uploads.get(voice.replace('/files/', ''))).toBeNull()
  expect(uploads.forReview(voice)).not.toBeNull()
  demands.set(account, 'audio_sure')
  expect(await reply('audio_sure', voice), 'a recording that was used before').toBe(400)
  await reply('audio_sure', await put(man, 'audio/webm'))
  reviews.decide(reviews.open.at(-1)!.id, false)
  expect(await order(), 'the reviewer has refused the recording').toBe(RefusalCode.CONFIRM_FIRST)
})
