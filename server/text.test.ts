import { FEMALE, PASSED, PostKind } from '@contract/codes'
import {
  LONGEST_COMMENT,
  LONGEST_COMMON_WORD,
  LONGEST_GREETING,
  LONGEST_INTRO,
  LONGEST_NICKNAME,
  LONGEST_REMARK,
} from '@contract/limits'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { OWN } from './chat/settingHandlers'
import { GreetingType } from './mine/sayHellos'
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
    type: PostKind.PICTURES,
    topic: null,
    content: '今天的云',
    media: [],
    created: 0,
    status: PASSED,
  })
})
afterAll(() => server.close())

test.each<[string, number, (text: string) => Promise<unknown>]>([
  ['a name', LONGEST_NICKNAME, (nickname) => man.call('editUserProfile', { nickname })],
  ['an introduction', LONGEST_INTRO, (intro) => man.call('editUserProfile', { intro })],
  ['a remark', LONGEST_REMARK, (remark) => man.call('setRemark', { to_user_id: woman.id, remark })],
  ['a phrase', LONGEST_COMMON_WORD, (content) => man.call('addCommonWord', { content, type: OWN })],
  [
    'a greeting',
    LONGEST_GREETING,
    (content) => man.call('createSayHello', { type: GreetingType.TEXT, content }),
  ],
  [
    'a comment',
    LONGEST_COMMENT,
    (content) => man.call('dynamicComment', { id: 1, category: 1, reply_id: 0, content }),
  ],
])('%s may have %i visible characters, even if each is a long emoji', async (_, most, write) => {
  const cases: [string, number][] = [
    ['长'.repeat(most), 200],
    [LONG_EMOJI.repeat(most), 200],
    [`${LONG_EMOJI.repeat(most)}a`, 400],
    [`a${'\u0301'.repeat(20 * most)}`, 400],
    ['长'.repeat(300_000), 413],
  ]
  for (const [text, code] of cases) expect(await codeOf(write(text)), `${text.length} units`).toBe(code)
})

test('a greeting is refused if one of its letters has too many combining marks', async () => {
  const greet = (marks: number) =>
    codeOf(man.call('createSayHello', { type: GreetingType.TEXT, content: `ก${'\u0E31'.repeat(marks)}` }))
  expect([await greet(99), await greet(100)]).toEqual([200, 400])
})

test.each([MARKER, '', ' ', '\u200B', '\u3164', '\u2800\uFFA0', '\uFE0F', 'a\u202Eb', '\u2066小鹿'])(
  'the name %j is refused',
  async (nickname) => {
    expect(await codeOf(man.call('editUserProfile', { nickname }))).toBe(400)
    expect(await codeOf(new TestClient(server).signUp('13800000003', nickname, FEMALE))).toBe(400)
  },
)
