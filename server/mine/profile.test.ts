import {
  Changed,
  FEMALE,
  GreetingStatus,
  MALE,
  MessageKind,
  OFF,
  ON,
  PASSED,
  REFUSED,
  RefusalCode,
  type Sex,
} from '@contract/codes'
import { LONGEST_INTRO, OWN_VOICE } from '@contract/limits'
import { UploadKind } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { NEW_USERS } from '../home/handlers'
import { MARKER } from '../reviews'
import { type RunningServer, startServer } from '../start'
import { couple, codeOf, TestClient } from '../testClient'
import { GreetingType } from './sayHellos'

const { UNSEEN, CHAT, OWN_MEDIA } = UploadKind

let server: RunningServer
let man: TestClient
let woman: TestClient

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.' })
  ;[man, woman] = await couple(server)
})
afterEach(() => server.close())

/** Decides the oldest open review. */
const decide = (isApproved: boolean) =>
  server.world.reviews.decide(server.world.reviews.open[0]!.id, isApproved, '看不清')
const pageOfWoman = () => man.call('toUserInfo', { to_user_id: woman.id })

test.each<[string, wrong: Sex, right: Sex, coupons: number]>([
  ['a woman', MALE, FEMALE, 0],
  ['a man', FEMALE, MALE, 1],
])(
  '%s who signed up with the wrong sex can correct it before entering the app',
  async (_, wrong, right, coupons) => {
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
    expect(account.sex, 'a late repeat changes nothing').toBe(right)
  },
)

test('others see a new avatar once it is approved; if it is refused, the user is told why', async () => {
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
  expect(signal).toHaveBeenLastCalledWith(woman.id, 'user_change_signal', { type: Changed.PROFILE, data })
  expect(
    signal.mock.calls.some(
      ([, type, payload]) => type === 'send_system_notify' && JSON.stringify(payload).includes('看不清'),
    ),
  ).toBe(true)
  expect(await codeOf(man.call('setAvatar', { person_pic: second })), "another user's file").toBe(400)
  const [third, last] = [await woman.put(UNSEEN, 'image/jpeg'), await woman.put(UNSEEN, 'image/jpeg')]
  for (const person_pic of [third, last]) await woman.call('setAvatar', { person_pic })
  decide(true)
  expect((await woman.call('getUserInfo')).original_avatar, 'the avatar that was chosen last').toBe(last)
  const isServed = (file: string) => server.world.uploads.get(file.replace('/files/', '')) !== null
  expect([first, second, third, last].map(isServed), 'only approved avatars can be opened').toEqual([
    true,
    false,
    false,
    true,
  ])
})

test('others see only approved media, and hear the old voice until a new one is approved', async () => {
  const speak = async (duration: number) => {
    const link = await woman.put(OWN_MEDIA, 'audio/webm')
    await woman.call('addUserVoice', { link, duration })
    return link
  }
  const heard = async () => (await pageOfWoman()).media_information.voice!.map(({ resource }) => resource)
  const first = await speak(OWN_VOICE.shortest)
  expect(await heard()).toEqual([])
  decide(true)
  const second = await speak(OWN_VOICE.longest)
  expect(await heard()).toEqual([first])
  decide(false)
  expect(await heard()).toEqual([first])
  expect((await woman.call('getUserMedia')).voice).toMatchObject([
    { resource: second, status: REFUSED, reason: '看不清' },
    { resource: first },
  ])
  const third = await speak(10)
  decide(true)
  expect(await heard()).toEqual([third])

  const link = await woman.put(OWN_MEDIA, 'image/jpeg')
  const { id } = await woman.call('addUserPic', { link })
  expect(await woman.call('addUserPic', { link }), 'the same picture again').toEqual({ id })
  expect((await pageOfWoman()).media_information.picture).toEqual([])
  await woman.call('deleteMedia', { id: String(id) })
  expect(server.world.reviews.open, 'a deleted picture needs no review').toEqual([])
  const chatPicture = await woman.put(CHAT, 'image/jpeg')
  expect(await codeOf(woman.call('addUserPic', { link: chatPicture })), 'a picture uploaded for a chat').toBe(
    400,
  )
  expect(
    await codeOf(woman.call('addUserVoice', { link, duration: 8 })),
    'a picture in place of a voice',
  ).toBe(400)
})

test('a user can edit only certain fields of the profile, and only with valid values', async () => {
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
    { intro: '长'.repeat(LONGEST_INTRO + 1) },
    { intro: MARKER },
    { real_name_auth: PASSED },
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

test('a user in stealth is in no list and leaves no visit, and stealth needs the name check', async () => {
  const isListed = async () =>
    (await man.call('recommendList', { page: 1, birth: 1, type: NEW_USERS })).list.some(
      ({ id }) => id === woman.id,
    )
  expect(await isListed()).toBe(true)
  expect(await codeOf(woman.call('setUserProfile', { open_stealth: ON }))).toBe(403)
  server.world.accounts.get(woman.id)!.real_name_auth = PASSED
  await woman.call('setUserProfile', { open_stealth: ON })
  expect(await isListed()).toBe(false)
  await woman.call('toUserInfo', { to_user_id: man.id })
  expect((await man.call('recentVisit', { page: 1 })).list).toEqual([])
  await woman.call('setUserProfile', { open_stealth: OFF })
  expect(await isListed()).toBe(true)
})

test('only approved greetings are sent, and the default one instead of the others of its type', async () => {
  const greet = async () => {
    const { message } = await woman.call('accost', { id: man.id })
    server.world.sending.deliveries.take(woman.id, man.id, message!.message_type)
    return message!
  }
  expect(await codeOf(woman.call('accost', { id: man.id })), 'a woman must prepare one first').toBe(
    RefusalCode.NO_GREETING,
  )

  const link = await woman.put(OWN_MEDIA, 'audio/webm')
  const { id: voice } = await woman.call('createSayHello', { type: GreetingType.VOICE, link, duration: 8 })
  expect((await greet()).message_type, 'the server writes the greeting while hers is reviewed').toBe(
    MessageKind.GREETING,
  )
  expect(
    await codeOf(woman.call('setDefaultSayHi', { id: voice, type: GreetingType.VOICE })),
    'under review',
  ).toBe(403)
  decide(true)
  expect(await greet()).toMatchObject({
    message_type: MessageKind.VOICE_GREETING,
    attr: { link, duration: 8 },
  })

  await woman.call('delSayHello', { id: voice })
  const ids = []
  for (const content of ['你好', '在吗', '吃了吗']) {
    ids.push((await woman.call('createSayHello', { type: GreetingType.TEXT, content })).id)
    decide(content !== '吃了吗')
  }
  await woman.call('setDefaultSayHi', { id: ids[0]!, type: GreetingType.TEXT })
  for (let times = 0; times < 8; times++) expect((await greet()).content).toBe('你好')
  await woman.call('delSayHello', { id: ids[0]! })
  expect(await woman.call('getUserInfo')).toMatchObject({ say_hello_2: 0 })
  expect((await greet()).content).toBe('在吗')
  expect((await woman.call('sayHelloList', { type: GreetingType.TEXT })).list).toMatchObject([
    { content: '吃了吗', status: GreetingStatus.REFUSED, reason: '看不清' },
    { content: '在吗', status: GreetingStatus.APPROVED },
  ])

  const lost = await woman.call('accost', { id: man.id })
  expect(
    (await woman.call('accost', { id: man.id })).message,
    'the same greeting until it is delivered',
  ).toEqual(lost.message)
})

test('the first approved picture greeting brings coins', async () => {
  server.world.tasks.offersAwards = true
  const account = server.world.accounts.get(woman.id)!
  const balances = [account.coin]
  for (const isApproved of [false, true, true]) {
    const link = await woman.put(OWN_MEDIA, 'image/jpeg')
    await woman.call('createSayHello', { type: GreetingType.PICTURE, link })
    decide(isApproved)
    balances.push(account.coin)
  }
  const [before, refused, first, second] = balances
  expect([refused, second]).toEqual([before, first])
  expect(first).toBeGreaterThan(before!)
})
