import { createHmac } from 'node:crypto'
import { once } from 'node:events'
import { mkdtempSync, writeFileSync } from 'node:fs'
import { Agent, request as httpRequest } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { FEMALE, MALE, OFF, OFFICIAL, ON, RefusalCode, SmsPurpose } from '@contract/codes'
import { setting } from '@contract/environment'
import { uploadHeaders, UploadKind, uploadText } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { md5 } from './api/wire'
import { unlocks } from './chat/intimacy'
import { OWN } from './chat/settingHandlers'
import { NEW_USERS, ONLINE } from './home/handlers'
import { WRONG_CODE } from './login/smsCodes'
import { type RunningServer, startServer } from './start'
import { codeOf, TestClient } from './testClient'
import { MINUTE } from './time'

const MOBILE = '13800000001'
const appDir = mkdtempSync(join(tmpdir(), 'kivora-'))
writeFileSync(join(appDir, 'index.html'), `<title>Kivora</title>${'x'.repeat(2000)}`)

let server: RunningServer
let client: TestClient
let late = 0

beforeEach(async () => {
  late = 0
  server = await startServer({ port: 0, appDir, now: () => Date.now() + late })
  client = new TestClient(server)
})
afterEach(() => server.close())

test('the server refuses requests with a wrong signature, a wrong time or an ended session', async () => {
  await client.signIn(MOBILE)
  const other = new TestClient(server)
  await other.signIn('13800000002')
  const at = (minutes: number) => ({ 'Request-Timestamp': String(Date.now() + minutes * MINUTE) })
  const cases: [string, string, Record<string, string>, number][] = [
    ['a correct request', '/user/info', {}, 200],
    ['a wrong signature', '/user/info', { 'Request-Id': md5('/user/info') }, 401],
    ['other random digits than those signed', '/user/info', { 'Request-Random': '2740' }, 401],
    ['four minutes old', '/user/info', at(-4), 200],
    ['six minutes old', '/user/info', at(-6), 408],
    ['six minutes ahead', '/user/info', at(6), 408],
    ['no token', '/user/info', { authorization: '' }, RefusalCode.SESSION_OVER],
    ["another user's token", '/user/info', { authorization: other.token }, RefusalCode.SESSION_OVER],
    ['an old token where none is needed', '/system/open_app_config', { authorization: 'old' }, 200],
    ['no signature where no token is needed', '/system/open_app_config', { 'Request-Id': '' }, 401],
    ['an unknown path', '/user/secrets', {}, 404],
  ]
  for (const [name, path, headers, code] of cases)
    expect(await codeOf(client.post(path, undefined, headers)), name).toBe(code)
})

test('the server ignores a request that arrives after the app has given it up', async () => {
  await client.signUp(MOBILE, '周一', MALE)
  const timestamp = String(Date.now())
  const path = '/chat/add_common_word'
  const add = (headers: Record<string, string>) => client.post(path, { content: '在吗', type: OWN }, headers)
  const lost = { 'Request-Lost': md5(`${path}${timestamp}0427${setting('REQUEST_KEY')}`) }
  const stranger = new TestClient(server)
  await stranger.signUp('13800000002', '小满', FEMALE)

  await stranger.post('/user/nickname', undefined, lost)
  await client.post('/user/nickname', undefined, { ...lost, authorization: 'guessed' }).catch(() => {})
  const first = await add({ 'Request-Timestamp': timestamp })
  await client.post('/user/nickname', undefined, lost)
  expect(await add({ 'Request-Timestamp': timestamp }), 'it arrived before the app gave it up').toEqual(first)
  expect(server.world.commonWords.get(client.id)).toHaveLength(1)

  await stranger.post('/user/nickname', undefined, lost)
  expect(
    await codeOf(stranger.post(path, { content: '在吗', type: OWN }, { 'Request-Timestamp': timestamp })),
  ).toBe(409)
  expect(server.world.commonWords.get(stranger.id)).toBeUndefined()
})

test('repeated requests and uploads count once, and files that are too large are refused', async () => {
  await client.signUp(MOBILE, '周一', MALE)
  const now = { 'Request-Timestamp': String(Date.now()) }
  const add = (content: string, headers = now) =>
    client.post('/chat/add_common_word', { content, type: OWN }, headers)
  const [first, repeated] = await Promise.all([add('在吗'), add('在吗')])
  expect(repeated).toEqual(first)
  expect(await add('在吗')).toEqual(first)
  expect(await add('晚安')).not.toEqual(first)
  expect(await add('在吗', { 'Request-Timestamp': String(Date.now() + 1) })).not.toEqual(first)
  expect(server.world.commonWords.get(client.id)).toHaveLength(3)

  const store = async (name: string, body: Uint8Array<ArrayBuffer>) => {
    const { path, headers } = await placeFor(name)
    return (await fetch(client.base + path, { method: 'PUT', headers, body })).status
  }
  const put = (name: string, size: number, fill = 1) => store(name, new Uint8Array(size).fill(fill))
  expect([await put('a', 9), await put('a', 9), await put('a', 9, 2)]).toEqual([200, 200, 409])
  server.world.uploads.ownRoom = 20
  expect([await put('b', 12), await put('b', 11)], 'one user cannot fill the storage').toEqual([507, 200])
  server.world.uploads.ownRoom = 20_000_000
  const size = (points: number) => points.toString(16).padStart(4, '0')
  /** The headers of a JPEG file with this size and number of scans. The picture itself is missing. */
  const photo = (width: number, height: number, scans = 1) =>
    Buffer.from(
      `ffd8ffc2000b08${size(height)}${size(width)}01011100${'ffda0008010100003f00'.repeat(scans)}`,
      'hex',
    )
  const drawing = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  expect([
    await store('strip', photo(1000, 40_000)),
    await store('huge', photo(8000, 8000)),
    await store('progressive', photo(9, 9, 10)),
    await store('endless', photo(9, 9, 101)),
    await store('moving', Buffer.concat([photo(9, 9, 10), Buffer.from('ffda'.repeat(200), 'hex')])),
    await store('drawing', drawing),
    await put('heavy', 10_000_001),
  ]).toEqual([200, 413, 200, 413, 200, 413, 413])
})

/** The path for uploading a picture with this name, and the headers that allow it. */
async function placeFor(name: string) {
  const { cos_url } = await client.call('openAppConfig')
  const { credentials, prefix } = await client.call('getUploadToken', { type: UploadKind.CHAT })
  const key = `${prefix}${name}.jpg`
  const signature = createHmac('sha256', credentials.tmpSecretKey).update(uploadText(key, 'image/jpeg'))
  return {
    path: cos_url + key,
    headers: uploadHeaders(credentials, 'image/jpeg', signature.digest('hex')),
  }
}

test('an unfinished upload takes up storage of its user until it ends', async () => {
  await client.signUp(MOBILE, '周一', MALE)
  server.world.uploads.ownRoom = 20
  const { path, headers } = await placeFor('unfinished')
  const started = { port: server.port, path, method: 'PUT', headers: { ...headers, Expect: '100-continue' } }
  const unfinished = httpRequest(started).on('error', () => {})
  unfinished.flushHeaders()
  await once(unfinished, 'continue')
  unfinished.write('x'.repeat(12))
  const other = await placeFor('other')
  const put = async () => {
    const request = { method: 'PUT', headers: other.headers, body: 'x'.repeat(9) }
    return (await fetch(client.base + other.path, request)).status
  }
  expect(await put()).toBe(507)
  unfinished.destroy()
  await vi.waitFor(async () => expect(await put()).toBe(200), 10_000)
  for (let times = 0; times < 3; times++) expect(await put(), 'the same file again').toBe(200)
})

test('a second sign-in to an account ends the first session', async () => {
  const first = await client.signIn(MOBILE)
  const second = new TestClient(server)
  expect((await second.signIn(MOBILE)).id).toBe(first.id)
  expect(await codeOf(client.call('onlineHeartBeat'))).toBe(RefusalCode.SESSION_OVER)
  expect(await codeOf(second.call('onlineHeartBeat'))).toBe(200)
  await second.call('logout')
  expect(await codeOf(second.call('onlineHeartBeat'))).toBe(RefusalCode.SESSION_OVER)
})

test('an SMS code works once, for one phone number, within five minutes and four tries', async () => {
  const send = async () => {
    expect(await client.call('sendSms', { mobile: MOBILE, type: SmsPurpose.LOGIN, len: 4 })).toEqual({
      status: true,
      code: '',
    })
    const reply = await fetch(`${client.base}/dev/sms?mobile=${MOBILE}`)
    return ((await reply.json()) as { code: string }).code
  }
  const wrong = (code: string) => (code === '0000' ? '0001' : '0000')

  let code = await send()
  expect(code).toMatch(/^\d{4}$/)
  expect(await codeOf(client.sms('13800000002', code)), 'another number').toBe(WRONG_CODE)
  for (let tries = 0; tries < 3; tries++)
    expect(await codeOf(client.sms(MOBILE, wrong(code)))).toBe(WRONG_CODE)
  expect(await codeOf(client.sms(MOBILE, code)), 'the fourth try').toBe(200)
  expect(await codeOf(client.sms(MOBILE, code)), 'already used').toBe(WRONG_CODE)

  code = await send()
  for (let tries = 0; tries < 4; tries++) await codeOf(client.sms(MOBILE, wrong(code)))
  expect(await codeOf(client.sms(MOBILE, code)), 'the fifth try').toBe(WRONG_CODE)
  expect(await codeOf(send()), 'a request for a new code').toBe(WRONG_CODE)

  late = 5 * MINUTE + 1
  code = await send()
  late *= 2
  expect(await codeOf(client.sms(MOBILE, code)), 'after five minutes').toBe(WRONG_CODE)

  expect(await client.call('sendSms', { mobile: '123', type: SmsPurpose.LOGIN, len: 4 })).toMatchObject({
    status: false,
  })
  await client.signUp('13800000002', '小满', FEMALE)
  const another = client.call('systemSendSms', { mobile: '13800000003', type: 'x', len: 4 })
  expect(await another, 'an unknown purpose').toMatchObject({ status: false })
})

test('a man and a woman sign up, then find, visit and follow each other', async () => {
  const man = client
  expect(await man.signIn(MOBILE)).toMatchObject({ new_flg: true })
  expect(await man.signIn(MOBILE), 'he has no profile yet').toMatchObject({ new_flg: true })
  expect(await codeOf(man.call('searchUser', { code: '小满' })), 'no search without a profile').toBe(403)
  await man.call('reportAppClick', { type: 1 }) // sent by the form for the first profile
  await man.signUp(MOBILE, '周一', MALE)
  const woman = new TestClient(server)
  await woman.signUp('13800000002', '小满', FEMALE)
  expect(await woman.signIn('13800000002')).toMatchObject({ new_flg: false })

  const newest = async (viewer: TestClient) =>
    (await viewer.call('recommendList', { page: 1, birth: 1, type: NEW_USERS })).list[0]
  expect(await newest(man)).toMatchObject({ id: woman.id, nickname: '小满', new_user: 1 })
  expect(await newest(woman)).toMatchObject({ id: man.id, sex: MALE })
  expect(await man.call('accountInfo')).toMatchObject({ coin: 100 })

  const found = async (code: string) => (await man.call('searchUser', { code })).list.map(({ id }) => id)
  expect([await found('13800000002'), await found('1380000000')]).toEqual([[woman.id], []])
  for (let number = 0; number < 18; number++) await found(`139000000${number}`)
  expect(await codeOf(found('13900000099')), 'too many searches').toBe(429)
  for (let visit = 0; visit < 2; visit++) await man.call('toUserInfo', { to_user_id: woman.id })
  const follow = man.call('follow', { to_user_id: woman.id, type: ON })
  expect(await codeOf(follow), 'strangers cannot follow each other').toBe(403)
  server.world.intimacy.set(man.id, woman.id, unlocks.follow)
  expect(await man.call('follow', { to_user_id: woman.id, type: ON })).toMatchObject({ follow: 1, friend: 0 })
  expect(await woman.call('notifyUnread')).toMatchObject({ visit: 1, follow: 1 })
  expect((await woman.call('recentVisit', { page: 1 })).list).toMatchObject([
    { id: man.id, num: 2, visit: 0 },
  ])
  expect(await woman.call('notifyUnread')).toMatchObject({ visit: 0, follow: 1 })
  expect(await woman.call('follow', { to_user_id: man.id, type: ON })).toMatchObject({ fans: 1, friend: 1 })
  for (const type of [OFF, ON, OFF, ON]) await man.call('follow', { to_user_id: woman.id, type })
  expect(await woman.call('notifyUnread'), 'he counts only once').toMatchObject({ follow: 1 })
  await woman.call('followMineList', { page: 1 })
  expect(await woman.call('notifyUnread')).toMatchObject({ follow: 0 })
})

test('the lists show everybody of the other sex once, in pages of ten', async () => {
  await client.signUp(MOBILE, '周一', MALE)
  for (const type of [0, NEW_USERS, ONLINE]) {
    const seen = []
    for (let page = 1, full = true; full; page++) {
      const { list } = await client.call('recommendList', { page, birth: 1, type })
      seen.push(...list)
      full = list.length === 10
    }
    const expected = [...server.world.accounts.values()].filter(
      (account) =>
        account.sex === FEMALE &&
        account.group_flg !== OFFICIAL &&
        (type !== ONLINE || account.always_online),
    )
    expect(seen.map(({ id }) => id).sort()).toEqual(expected.map(({ id }) => id).sort())
  }
  const { list } = await client.call('recommendList', { page: 1, birth: 3, type: 0 })
  const years = list.map(({ birthday }) => new Date().getFullYear() - Number(birthday.slice(0, 4)))
  expect(years.length).toBeGreaterThan(0)
  expect(years.every((year) => year >= 31 && year <= 37)).toBe(true)
})

test('the replies to requests without a body match the contract', async () => {
  await client.signUp(MOBILE, '周一', FEMALE)
  const names = [
    'openAppConfig',
    'systemConfig',
    'getIMSig',
    'agreementList',
    'getUserInfo',
    'getUserProfile',
    'getUserIdentify',
    'userNickname',
    'getUserMedia',
    'userAccountOther',
    'knapsackList',
    'knapsackOwnList',
    'chatEmoji',
    'quickText',
    'tryChat',
    'chatIntimacyConfig',
    'adolescentModeStatus',
  ] as const
  for (const name of names) expect(await client.call(name), name).toBeTruthy()
})

test('stored files open only with a fresh signature, and voices can be loaded in parts', async () => {
  const { cos_url, cos_auth } = await client.call('openAppConfig')
  const { list } = await client.call('touristRecommendList', { page: 1, birth: 1, type: 0 })
  const open = (address: string, minutes = 0, headers = {}) => {
    const t = Math.floor(Date.now() / 1000) + minutes * 60
    const sign = md5(cos_auth + address.replaceAll(cos_url, '') + t)
    return fetch(`${client.base}${address}?sign=${sign}&t=${t}`, { headers })
  }
  const { avatar } = list[0]!
  const picture = await open(avatar)
  expect(picture.headers.get('content-type')).toBe('image/webp')
  expect(await picture.text()).toMatch(/^RIFF/)
  expect((await open(avatar, -25 * 60)).status).toBe(403)
  for (const nothing of ['films/x.webp', 'square', 'people/constructor/1.webp'])
    expect((await open(cos_url + nothing)).status, nothing).toBe(404)
  expect((await fetch(client.base + avatar)).status).toBe(403)

  const { voice } = list.find((person) => person.voice)!
  const part = await open(voice, 0, { Range: 'bytes=0-99' })
  expect([part.status, part.headers.get('content-type')]).toEqual([206, 'audio/mpeg'])
  expect((await part.arrayBuffer()).byteLength).toBe(100)
})

test('the server serves the app and its agreements, and no other files', async () => {
  const home = await fetch(client.base)
  expect(home.headers.get('content-encoding')).toBe('gzip')
  expect(await home.text()).toContain('<title>Kivora</title>')
  const again = await fetch(client.base, { headers: { 'If-None-Match': home.headers.get('etag')! } })
  expect(again.status).toBe(304)
  for (const path of [
    '/../package.json',
    '/..%2f..%2fetc/passwd',
    '/%00',
    '/h5/agreement/9',
    '/h5/agreement/constructor',
  ])
    expect(await rawStatus(path), path).toBe(404)
  for (const name of ['1', '2', '4', '5', '8', '2ex', '5ex', 'invite?p=1']) {
    const page = await fetch(`${client.base}/h5/agreement/${name}`)
    expect(page.headers.get('content-type')).toContain('text/html')
    expect(await page.text(), name).toContain('<h2>')
  }
})

/** Requests a path exactly as it is, and returns the status. `fetch` would normalize the path first. */
function rawStatus(path: string): Promise<number> {
  return new Promise((resolve, reject) => {
    httpRequest({ port: server.port, path }, (reply) => resolve(reply.resume().statusCode!))
      .on('error', reject)
      .end()
  })
}

test('the server refuses developer requests from other websites', async () => {
  await client.signUp(MOBILE, '周一', MALE)
  const change = async (headers: Record<string, string>) => {
    const body = JSON.stringify({ id: client.id, coin: 7 })
    return (await fetch(`${client.base}/dev/account`, { method: 'POST', headers, body })).status
  }
  const json = { 'Content-Type': 'application/json' }
  expect(await change({ 'Content-Type': 'text/plain' })).toBe(415)
  expect(await change({ ...json, Origin: 'http://elsewhere.example' })).toBe(403)
  expect(await client.call('accountInfo')).toMatchObject({ coin: 100 })
  expect(await change(json)).toBe(200)
  expect(await client.call('accountInfo')).toMatchObject({ coin: 7 })
})

test('the server refuses malformed requests and invalid profile changes', async () => {
  const post = async (path: string, body: string) => {
    const headers = { 'Content-Type': 'application/json' }
    return (await fetch(client.base + path, { method: 'POST', headers, body })).status
  }
  expect(await post('/api/user/info', '{{{')).toBe(400)
  expect(await post('/api/user/info', 'x'.repeat(1_000_001))).toBe(413)
  const deep = `{"a":${'['.repeat(9000)}${']'.repeat(9000)}}`
  expect(await post('/api/user/info', deep)).toBe(400)
  for (const body of ['null', deep, '{"identity":{"toString":1}}'])
    expect(await post('/h5/wx_consent', body)).toBe(400)
  expect(await post('/h5/kefu', '{"text":{"toString":1}}')).toBe(400)
  for (const path of ['//', '/%E0%A4%A']) expect(await rawStatus(path), path).toBe(400)

  await client.signUp(MOBILE, '周一', MALE)
  for (const change of [
    { coin: 9999 },
    { sex: FEMALE },
    { toString: 'x' },
    { nickname: '' },
    { birthday: '' },
    { birthday: `${new Date().getFullYear() - 17}-01-01` },
  ])
    expect(await codeOf(client.call('editUserProfile', change)), JSON.stringify(change)).toBe(400)
  expect(await codeOf(client.call('editUserProfile', { intro: '你好' }))).toBe(200)
})

test('a request that is too large does not disturb the next one', async () => {
  const agent = new Agent({ keepAlive: true, maxSockets: 1 })
  const post = (size: number) =>
    new Promise((resolve) => {
      httpRequest({ port: server.port, path: '/api/user/info', method: 'POST', agent }, (reply) =>
        reply.resume().on('end', () => resolve(reply.statusCode)),
      )
        .on('error', resolve)
        .end('x'.repeat(size))
    })
  expect([await post(3_000_000), await post(3)]).toEqual([413, 400])
  agent.destroy()
})

test('users sign in through WeChat, with a code that works once, or through their phone carrier', async () => {
  const post = async (path: string, body: unknown) => {
    const headers = { 'Content-Type': 'application/json' }
    const reply = await fetch(client.base + path, { method: 'POST', headers, body: JSON.stringify(body) })
    return (await reply.json()) as { code: string; token: string }
  }
  const device = { channel: '1', platform: '1', version: '1.0.0', market_id: 1, device_id: 'test' }
  const { code } = await post('/h5/wx_consent', { identity: 'wx-lin' })
  const wx = await client.call('wxLogin', { code, ...device })
  expect(await codeOf(client.call('wxLogin', { code, ...device }))).toBe(20922)
  const { token } = await post('/dev/carrier', { mobile: MOBILE })
  const carrier = await client.call('oneKeyLogin', { token, ...device })
  expect(carrier.id).not.toBe(wx.id)
  expect((await client.signIn(MOBILE)).id).toBe(carrier.id)
})
