import { FEMALE } from '@contract/codes'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { MARKER } from './reviews'
import { type RunningServer, startServer } from './start'
import { couple, codeOf, TestClient } from './testClient'

const LONG_EMOJI = '👩🏻‍❤️‍💋‍👨🏿'

let server: RunningServer
let man: TestClient
let woman: TestClient

beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
  ;[man, woman] = await couple(server)
  server.world.posts.add({
    author: server.world.accounts.get(woman.id)!,
    type: 1,
    topic: null,
    content: '今天的云',
    media: [],
    created: 0,
    status: 2,
  })
})
afterAll(() => server.close())

test.each<[string, number, (text: string) => Promise<unknown>]>([
  ['a name', 6, (nickname) => man.call('editUserProfile', { nickname })],
  ['an introduction', 64, (intro) => man.call('editUserProfile', { intro })],
  ['a remark', 14, (remark) => man.call('setRemark', { to_user_id: woman.id, remark })],
  ['a phrase', 64, (content) => man.call('addCommonWord', { content, type: 1 })],
  ['a greeting', 64, (content) => man.call('createSayHello', { type: 2, content })],
  ['a comment', 64, (content) => man.call('dynamicComment', { id: 1, category: 1, reply_id: 0, content })],
])('%s has room for %i characters, whatever they are made of', async (_, most, write) => {
  const cases: [string, number][] = [
    ['长'.repeat(most), 200],
    [LONG_EMOJI.repeat(most), 200],
    [`${LONG_EMOJI.repeat(most)}a`, 400],
    [`a${'\u0301'.repeat(20 * most)}`, 400],
    ['长'.repeat(300_000), 413],
  ]
  for (const [text, code] of cases) expect(await codeOf(write(text)), `${text.length} units`).toBe(code)
})

test('no letter of a greeting carries more marks than a browser draws at once', async () => {
  const greet = (marks: number) =>
    codeOf(man.call('createSayHello', { type: 2, content: `ก${'\u0E31'.repeat(marks)}` }))
  expect([await greet(99), await greet(100)]).toEqual([200, 400])
})

test.each([MARKER, '', ' ', '\u200B', '\u3164', '\u2800\uFFA0', '\uFE0F', 'a\u202Eb', '\u2066小鹿'])(
  'the name %j is refused',
  async (nickname) => {
    expect(await codeOf(man.call('editUserProfile', { nickname }))).toBe(400)
    expect(await codeOf(new TestClient(server).signUp('13800000003', nickname, FEMALE))).toBe(400)
  },
)
