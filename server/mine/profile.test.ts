import { FEMALE, MALE, MessageKind, type Sex } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MARKER } from '../reviews'
import { type RunningServer, startServer } from '../start'
import { couple, codeOf, TestClient } from '../testClient'

const { UNSEEN, CHAT, OWN_MEDIA } = UploadKind

let server: RunningServer
let man: TestClient
let woman: TestClient

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.' })
  ;[man, woman] = await couple(server)
})
afterEach(() => server.close())

/** Decides what has waited longest. */
const decide = (isApproved: boolean) =>
  server.world.reviews.decide(server.world.reviews.open[0]!.id, isApproved, '看不清')
const pageOfWoman = () => man.call('toUserInfo', { to_user_id: woman.id })

test.each<[wrong: Sex, right: Sex, coupons: number]>([
  [MALE, FEMALE, 0],
  [FEMALE, MALE, 1],
])(
  'a first profile is corrected from sex %i to %i until its owner enters, who then has %i match coupons',
  async (wrong, right, coupons) => {
    const signal = vi.spyOn(server.world, 'signal')
    const newcomer = new TestClient(server)
    const signUp = (sex: Sex) => newcomer.signUp('13800000003', '小满', sex)
    await signUp(wrong)
    const account = server.world.accounts.get(newcomer.id)!
    const { avatar } = account
    await signUp(right)
    expect(account.sex).toBe(right)
    expect(account.avatar).not.toBe(avatar)
    expect(signal.mock.calls.filter(([, , , text]) => text === '欢迎来到Kivora')).toHaveLength(1)

    expect(await newcomer.call('userAccountOther')).toMatchObject({
      free_speed_video_num: coupons,
      free_speed_voice_num: coupons,
    })
    await signUp(wrong)
    expect(account.sex, 'a repeat that comes late').toBe(right)
  },
)

test('others see a new avatar after its review; a refused one goes, and its owner hears why', async () => {
  const signal = vi.spyOn(server.world, 'signal')
  const [first, second] = [await woman.put(UNSEEN, 'image/jpeg'), await woman.put(UNSEEN, 'image/jpeg')]
  const { avatar: before } = await pageOfWoman()
  await woman.call('setAvatar', { person_pic: first })
  expect(await woman.call('getUserInfo')).toMatchObject({ original_avatar: first, avatar: before })
  expect((await pageOfWoman()).avatar).toBe(before)
  decide(true)
  expect((await pageOfWoman()).avatar).toBe(first)

  await woman.call('setAvatar', { person_pic: second })
  decide(false)
  expect(await woman.call('getUserInfo')).toMatchObject({ original_avatar: first, avatar: first })
  const data = { avatar: first, original_avatar: first }
  expect(signal).toHaveBeenLastCalledWith(woman.id, 'user_change_signal', { type: 1, data })
  expect(
    signal.mock.calls.some(
      ([, type, payload]) => type === 'send_system_notify' && JSON.stringify(payload).includes('看不清'),
    ),
  ).toBe(true)
  expect(await codeOf(man.call('setAvatar', { person_pic: second })), "somebody else's file").toBe(400)
  const [third, last] = [await woman.put(UNSEEN, 'image/jpeg'), await woman.put(UNSEEN, 'image/jpeg')]
  for (const person_pic of [third, last]) await woman.call('setAvatar', { person_pic })
  decide(true)
  expect((await woman.call('getUserInfo')).original_avatar, 'the last choice counts').toBe(last)
  const isServed = (file: string) => server.world.uploads.get(file.replace('/files/', '')) !== null
  expect([first, second, third, last].map(isServed), 'what was approved').toEqual([true, false, false, true])
})

test('others get approved media alone, and the last approved voice until the next one is', async () => {
  const speak = async (duration: number) => {
    const link = await woman.put(OWN_MEDIA, 'audio/webm')
    await woman.call('addUserVoice', { link, duration })
    return link
  }
  const heard = async () => (await pageOfWoman()).media_information.voice!.map(({ resource }) => resource)
  const first = await speak(6)
  expect(await heard()).toEqual([])
  decide(true)
  const second = await speak(30)
  expect(await heard()).toEqual([first])
  decide(false)
  expect(await heard()).toEqual([first])
  expect((await woman.call('getUserMedia')).voice).toMatchObject([
    { resource: second, status: 3, reason: '看不清' },
    { resource: first },
  ])
  const third = await speak(10)
  decide(true)
  expect(await heard()).toEqual([third])

  const link = await woman.put(OWN_MEDIA, 'image/jpeg')
  const { id } = await woman.call('addUserPic', { link })
  expect(await woman.call('addUserPic', { link }), 'named again').toEqual({ id })
  expect((await pageOfWoman()).media_information.picture).toEqual([])
  await woman.call('deleteMedia', { id: String(id) })
  expect(server.world.reviews.open, 'nobody looks at what is gone').toEqual([])
  const chatPicture = await woman.put(CHAT, 'image/jpeg')
  expect(await codeOf(woman.call('addUserPic', { link: chatPicture })), 'another purpose').toBe(400)
  expect(await codeOf(woman.call('addUserVoice', { link, duration: 8 })), 'no voice').toBe(400)
})

test('a profile takes its own fields within their lists', async () => {
  const refused = [
    { height: 0 },
    { height: 101 },
    { weight: 86 },
    { education: '3' },
    { hide_city: 2 },
    { tag: '3,56' },
    { tag: '3,3' },
    { tag: '1,2,3,4,5,6,7,8,9,10,11' },
    { nickname: '一二三四五六七' },
    { nickname: ' \u200b' },
    { nickname: `很${MARKER}` },
    { intro: '长'.repeat(65) },
    { intro: MARKER },
    { real_name_auth: 2 },
  ]
  for (const change of refused)
    expect(await codeOf(woman.call('editUserProfile', change)), JSON.stringify(change)).toBe(400)
  await woman.call('setCity', { longitude: '120.2', latitude: '30.3' })
  const taken = { height: 35, weight: 85, tag: '3,17,42', nickname: '👨‍👩‍👧‍👦五个字呢啊', intro: '', hide_city: 1 }
  for (const [key, value] of Object.entries(taken)) await woman.call('editUserProfile', { [key]: value })
  const { hide_city, ...shown } = taken
  expect(await pageOfWoman()).toMatchObject({ ...shown, city: '' })
  expect(await woman.call('getUserInfo')).toMatchObject({ hide_city, city: '杭州' })
})

test('hidden people are in no list and leave no visit; hiding needs the name check or a membership', async () => {
  const isListed = async () =>
    (await man.call('recommendList', { page: 1, birth: 1, type: 1 })).list.some(({ id }) => id === woman.id)
  expect(await isListed()).toBe(true)
  expect(await codeOf(woman.call('setUserProfile', { open_stealth: 1 }))).toBe(403)
  server.world.accounts.get(woman.id)!.real_name_auth = 2
  await woman.call('setUserProfile', { open_stealth: 1 })
  expect(await isListed()).toBe(false)
  await woman.call('toUserInfo', { to_user_id: man.id })
  expect((await man.call('recentVisit', { page: 1 })).list).toEqual([])
  await woman.call('setUserProfile', { open_stealth: 2 })
  expect(await isListed()).toBe(true)
})

test('an approved greeting goes out, the default before the others of its kind', async () => {
  const greet = async () => {
    const { message } = await woman.call('accost', { id: man.id })
    server.world.sending.deliveries.take(woman.id, man.id, message!.message_type)
    return message!
  }
  expect(await codeOf(woman.call('accost', { id: man.id })), 'a woman prepares one first').toBe(120013)

  const link = await woman.put(OWN_MEDIA, 'audio/webm')
  const { id: voice } = await woman.call('createSayHello', { type: 1, link, duration: 8 })
  expect((await greet()).message_type, 'words of the server').toBe(MessageKind.GREETING)
  expect(await codeOf(woman.call('setDefaultSayHi', { id: voice, type: 1 })), 'under review').toBe(403)
  decide(true)
  expect(await greet()).toMatchObject({
    message_type: MessageKind.VOICE_GREETING,
    attr: { link, duration: 8 },
  })

  await woman.call('delSayHello', { id: voice })
  const ids = []
  for (const content of ['你好', '在吗', '吃了吗']) {
    ids.push((await woman.call('createSayHello', { type: 2, content })).id)
    decide(content !== '吃了吗')
  }
  await woman.call('setDefaultSayHi', { id: ids[0]!, type: 2 })
  for (let times = 0; times < 8; times++) expect((await greet()).content).toBe('你好')
  await woman.call('delSayHello', { id: ids[0]! })
  expect(await woman.call('getUserInfo')).toMatchObject({ say_hello_2: 0 })
  expect((await greet()).content).toBe('在吗')
  expect((await woman.call('sayHelloList', { type: 2 })).list).toMatchObject([
    { content: '吃了吗', status: 3, reason: '看不清' },
    { content: '在吗', status: 1 },
  ])

  const lost = await woman.call('accost', { id: man.id })
  expect((await woman.call('accost', { id: man.id })).message, 'the same, until it has arrived').toEqual(
    lost.message,
  )
})
